/*
 * Checks that templates written in XML become whole objects, with references that stay within
 * their own copy, and that mistakes in them are told with file, line and column. The components
 * Referring and Witness are found by name, because TestHost gives this assembly to the host.
 * References such as "#b" are names of objects, which are looked up within one template.
 */
using Lumaret.Engine.Scenes;
using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Tests.Templates;

/// <summary>Refers to others, as views do.</summary>
public sealed class Referring : Component
{
    /// <summary>
    /// Being required, it must be given in the XML; without it the template fails with "Referring
    /// needs target". The other two may be left out.
    /// </summary>
    public required SceneObject Target { get; set; }

    public Witness? Witness { get; set; }

    public SceneObject[] Several { get; set; } = [];
}

public class TemplateTests
{
    [Fact]
    public void Copies_are_whole_and_refer_to_their_own_parts()
    {
        using var folder = new TemporaryFolder();
        folder.Write("templates/inner.xml", """<Object name="inner" size="10 20"> <Object name="b" /> <Witness /> </Object>""");
        // The references stand before the objects they name, so they can be resolved only when the
        // whole template is known.
        folder.Write("templates/outer.xml", """
            <Object name="outer" scale="2">
              <Referring target="#b" witness="#one" several="#b #one" />
              <Object name="one" template="inner" position="5 6" active="false" />
              <Object name="b" />
            </Object>
            """);
        using var host = TestHost.Create(folder.Path);
        var template = host.Assets.Get<Template>("outer");
        template.Place(host.Root);
        // The second copy is examined, as references that led into the first would go unnoticed
        // there.
        var copy = template.Place(host.Root);

        var refers = copy.Get<Referring>();
        var inner = copy.Children[0];
        // The size comes from the inner template, while the position and the active state come
        // from the place where it is used.
        Assert.Equal((new(5, 6), new(10, 20), false), (inner.Position, inner.Size, inner.Active));
        Assert.Same(copy.Children[1], refers.Target); // not the "b" inside the other template
        // The type of the property decides what a name leads to: "#one" gives the Witness on that
        // object here, but the object itself in a list of SceneObjects.
        Assert.Same(inner.Get<Witness>(), refers.Witness);
        Assert.Equal([copy.Children[1], inner], refers.Several);
    }

    [Theory]
    [InlineData("<Object>\n  <Imag />\n</Object>", "(2,4): there is no component named Imag")]
    [InlineData("<Object sizes=\"1\" />", "(1,9): SceneObject has no \"sizes\"; it has active, anchor, fill")]
    [InlineData("<Object fill=\"half\" />", "(1,9): fill: \"half\" is none of None, Width, Height, Parent")]
    [InlineData("<Object size=\"1 2 3\" />", "(1,9): size: \"1 2 3\" is not one number or two")]
    [InlineData("<Object> <Referring /> </Object>", "(1,11): Referring needs target")]
    [InlineData("<Object> <Referring target=\"#a\" /> </Object>", "(1,21): no object here is named \"a\"")]
    [InlineData("<Object name=\"a\"> <Object name=\"a\" /> <Referring target=\"#a\" /> </Object>", "more than one object here is named \"a\"")]
    [InlineData("<Object name=\"a\"> <Referring target=\"#a\" witness=\"#a\" /> </Object>", "\"a\" has no Witness")]
    [InlineData("<Object template=\"faulty\" />", "the template faulty contains itself")]
    [InlineData("<Object template=\"missing\" />", "(1,9): template: There is no file")]
    [InlineData("<Object> <Image sprite=\"dot@-1\" /> </Object>", "(1,17): sprite: \"dot@-1\" has no size")]
    [InlineData("<Object>", "faulty.xml(1,9): ")]
    public void A_mistake_is_told_with_its_place(string xml, string message)
    {
        using var folder = new TemporaryFolder();
        // The file has the name that one of the cases uses as its own template, which makes it
        // contain itself.
        folder.Write("templates/faulty.xml", xml);
        // The picture exists, so "dot@-1" can fail only for its size.
        folder.Write("art/dot.svg", """<svg viewBox="0 0 9 9"></svg>""");
        using var host = TestHost.Create(folder.Path);
        // The mistake comes out when the template is read, before anything is placed.
        var fault = Assert.Throws<TemplateException>(() => host.Assets.Get<Template>("faulty"));
        Assert.StartsWith("templates/faulty.xml(", fault.Message);
        Assert.Contains(message, fault.Message);
    }
}

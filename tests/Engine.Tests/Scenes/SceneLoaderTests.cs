/*
 * Swaps one scene for another and compares the whole order of events, as the Witness components
 * and the callbacks log it.
 */
namespace Lumaret.Engine.Tests.Scenes;

public class SceneLoaderTests
{
    [Fact]
    public void One_scene_follows_another_and_the_root_outlives_them()
    {
        using var folder = new TemporaryFolder();
        folder.Write("templates/scenes/Old.xml", """<Object name="old"> <Witness /> </Object>""");
        folder.Write("templates/scenes/New.xml", """<Object name="new"> <Witness /> <Object name="child"> <Witness /> </Object> </Object>""");
        using var host = TestHost.Create(folder.Path);
        var log = Witness.LogOf(host);
        var lasting = host.Root.AddChild("lasting");
        host.Scenes.Load("Old");
        host.Step();
        log.Clear();

        host.Scenes.Unload("Old", () => log.Add("unloaded"));
        host.Scenes.Load("New", () => log.Add("loaded"));
        Assert.Equal("Old", Assert.Single(host.Scenes.Loaded));
        // Unload and Load only take note of the wish; nothing happens before the next step.
        Assert.Empty(log);
        host.Step();
        // The old scene is gone before the new one is created. The root object logs its creation
        // as "new", from the template, and goes by the scene's name "New" from then on.
        Assert.Equal("Old disabled, Old destroyed, unloaded, new created, child created, new enabled, child enabled, loaded, "
            + "New started, child started, New update, child update, New late update, child late update", string.Join(", ", log));
        Assert.Equal("New", host.Scenes.ActiveName);
        // The scene stands before the lasting object, though that was added earlier.
        Assert.Equal((0, 1), (host.Scenes.Find("New")?.Index, lasting.Index));
    }
}

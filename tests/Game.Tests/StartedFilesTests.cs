/*
 * Walks the references between source files from those that the game starts with, and fails with a
 * list of the files it never came to.
 */
using System.Xml.Linq;

namespace Lumaret.Tests;

/// <summary>Who looks for something in the game shall find only what plays a part there. What nothing starts lies in src/Unstarted.</summary>
public sealed class StartedFilesTests
{
    [Fact]
    public void The_program_templates_and_tables_lead_to_every_file_of_the_game()
    {
        var game = typeof(LumaretGame).Assembly;
        var references = new TypeReferences(game);
        var uses = references.Found.ToLookup(static use => use.From, static use => use.To);
        // An element in a template is named like the component class it creates, a use that no
        // reference in the program shows.
        var inTemplates = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "Assets", "templates"), "*.xml", SearchOption.AllDirectories)
            .SelectMany(static file => XDocument.Load(file).Descendants()).Select(static element => element.Name.LocalName).ToHashSet();
        var reached = new HashSet<string>();
        // The walk starts from the entry point, the table rows and the components named in
        // templates.
        foreach (var type in game.GetTypes())
            if (type == game.EntryPoint!.DeclaringType || type.IsSubclassOf(typeof(DataRow)) || (type.IsSubclassOf(typeof(Component)) && inTemplates.Contains(type.Name)))
                Reach(references.FileOf(type)!);
        string dead = string.Join('\n', uses.Select(static file => file.Key).Except(reached).Order());
        Assert.True(dead == "", dead);

        void Reach(string file)
        {
            // Add returns false for a file already seen, which ends the walk where files refer to
            // each other in a circle.
            if (reached.Add(file))
                foreach (string next in uses[file])
                    Reach(next);
        }
    }
}

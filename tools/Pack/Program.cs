/*
 * Prepares what is shipped: content for a server, level files, icons, or the folder of a published
 * game. The words choose one case, which does its work in order and returns the exit code: 0 when
 * done, 1 for faults or a mistake, 2 when only the help was shown. Paths such as "Assets" are
 * relative, so all but the folder case must be started where that folder lies.
 */
using Lumaret;
using Lumaret.Pack;
using Lumaret.Studio;

try
{
    switch (args)
    {
        case ["content", var server]:
            // All faults are listed before the return, and a single one keeps anything from being
            // published.
            var faults = ContentTrial.FindFaults(new AssetFiles("Assets"));
            foreach (string fault in faults)
                Console.WriteLine(fault);
            if (faults.Count > 0)
                return 1; // no game would take it
            Console.WriteLine($"published {Bundles.Publish("Assets", server)}");
            Console.WriteLine("Assets/config/remote.json is not in it: what that sets comes with the game itself.");
            return 0;
        case ["levels"]:
            foreach (var (file, text) in DrawnSeries.ToAssets().ToList()) // all are read before any is written
            {
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, text);
                Console.WriteLine(file);
            }
            // No name is needed, as the host only has to exist while the levels are checked.
            // Complaints are printed but do not change the exit code, and the files are already
            // written by then.
            using (new HeadlessHost(new HostSetup()))
                foreach (var (name, number, level) in DrawnSeries.Names.SelectMany(DrawnSeries.Read))
                    foreach (string complaint in LevelCheck.Complain(level, new Random(number)))
                        Console.WriteLine($"{name} {complaint}.");
            return 0;
        case ["icons"]:
            // This loop also drives the writing, because Icons.Write saves a file only when the
            // next one is asked for.
            foreach (string file in Icons.Write("Assets", "src/Game/Desktops"))
                Console.WriteLine(file);
            return 0;
        // Stands after the fixed words, so a folder named "levels" or "icons" is taken as a
        // command. "content" without a server ends up here and is looked for as a folder.
        case [var game]:
            // The pattern asks for exactly one folder named Assets at any depth; none or several
            // are refused before anything is changed.
            if (!Directory.Exists(game) || Directory.GetDirectories(game, "Assets", SearchOption.AllDirectories) is not [var assets]) // each system wants it elsewhere
                throw new MistakeException($"{game} is no folder of a published game. Without words this program tells all that it takes.");
            foreach (string text in Directory.GetFiles(Path.Combine(assets, "tables"), "*.txt"))
            {
                // The bytes are written before the text is deleted, so a table that fails to pack
                // keeps its text. A later run finds only the texts that are left.
                File.WriteAllBytes(Path.ChangeExtension(text, ".bytes"), Bundles.PackTable(text));
                File.Delete(text);
            }
            // Comes after the loop, so that it meets the packed tables and not the texts.
            Bundles.Describe(assets);
            return 0;
        default:
            Console.WriteLine("""
                pack publish/linux          turns the tables of a published game from text into bytes, and lets it use downloads
                pack content out/content    publishes the folder Assets for a content server
                pack levels                 writes the journey's levels into Assets, from the drawings in tools/Studio/Assets/levels,
                                            and tells which ask for more than they should or begin without a way out
                pack icons                  draws the program's icon for each desktop, from Assets/art/icon.svg
                """);
            return 2;
    }
}
catch (Exception e) when (MistakeException.IsBehind(e))
{
    // Only errors that MistakeException recognises end in a plain message; others pass the filter
    // by and surface with their stack trace.
    Console.Error.WriteLine(e.Message);
    return 1;
}

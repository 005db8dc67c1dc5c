using Lumaret.Pack;
using Lumaret.Studio;

switch (args)
{
    case ["content", var server]:
        Console.WriteLine($"published {Bundles.Publish("Assets", server)}");
        return 0;
    case ["levels"]:
        foreach (var (file, text) in DrawnSeries.ToAssets())
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
            Console.WriteLine(file);
        }
        return 0;
    case [var game]:
        string assets = Path.Combine(game, "Assets");
        foreach (string text in Directory.GetFiles(Path.Combine(assets, "tables"), "*.txt"))
        {
            File.WriteAllBytes(Path.ChangeExtension(text, ".bytes"), Bundles.PackTable(text));
            File.Delete(text);
        }
        Bundles.Describe(assets);
        return 0;
    default:
        Console.WriteLine("""
            pack publish/linux          turns the tables of a published game from text into bytes, and lets it use downloads
            pack content out/content    publishes the folder Assets for a content server
            pack levels                 writes the journey's levels into Assets, from the drawings in tools/Studio/Assets/levels
            """);
        return 2;
}

using Lumaret.Pack;

switch (args)
{
    case ["content", var server]:
        Console.WriteLine($"published {Bundles.Publish("Assets", server)}");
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
            """);
        return 2;
}

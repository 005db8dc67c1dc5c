using Lumaret.Engine.Framework;
using Lumaret.Platform;

if (args is not [var game])
{
    Console.WriteLine("pack publish/linux    turns the tables of a published game from text into bytes");
    return 2;
}
foreach (string text in Directory.GetFiles(Path.Combine(game, "Assets", "tables"), "*.txt"))
{
    var rowClass = DataTableExtension.RowClassOf(Path.GetFileNameWithoutExtension(text)) ?? throw new InvalidDataException($"{text} has no row class.");
    File.WriteAllBytes(Path.ChangeExtension(text, ".bytes"), DataTables.Pack(rowClass, File.ReadAllText(text)));
    File.Delete(text);
}
return 0;

/*
 * Each column is parsed from the text, appended to the stream and returned, so the row class runs
 * as usual and the order of its calls becomes the byte layout.
 */
using System.Text;

namespace Lumaret.Engine.Framework;

/// <summary>Writes a row's bytes while its class reads the text, so that both forms follow from the one description.</summary>
internal sealed class PackingColumns(string row) : DataColumns
{
    private readonly TextColumns text = new(row);
    private readonly MemoryStream bytes = new();

    private BinaryWriter Writer => field ??= new BinaryWriter(bytes, Encoding.UTF8);

    public byte[] Bytes => bytes.ToArray();

    /// <summary>
    /// Writes nothing, so the packed row keeps no trace of this column.
    /// </summary>
    public override void Comment() => text.Comment();

    /// <summary>
    /// Takes seven bits a byte: 5 needs one byte, 300 two, a negative number five. Elements of Ints
    /// take four each.
    /// </summary>
    public override int Int() => Write(text.Int(), Writer.Write7BitEncodedInt);

    public override float Float() => Write(text.Float(), Writer.Write);

    public override bool Bool() => Write(text.Bool(), Writer.Write);

    public override string Text() => Write(text.Text(), Writer.Write);

    public override int[] Ints() => WriteAll(text.Ints(), Writer.Write);

    public override float[] Floats() => WriteAll(text.Floats(), Writer.Write);

    public override string[] Texts() => WriteAll(text.Texts(), Writer.Write);

    private static T Write<T>(T value, Action<T> write)
    {
        write(value);
        return value;
    }

    private T[] WriteAll<T>(T[] values, Action<T> write)
    {
        // The count goes first, in four bytes, even for an empty array.
        Writer.Write(values.Length);
        Array.ForEach(values, write);
        return values;
    }
}

using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Lumaret.Engine.Framework;

/// <summary>The columns of one row. Each call takes the next.</summary>
public abstract class DataColumns
{
    /// <summary>Passes over a remark, which only the text form has.</summary>
    public abstract void Comment();

    public abstract int Int();

    public abstract float Float();

    public abstract bool Bool();

    public abstract string Text();

    public abstract int[] Ints();

    public abstract float[] Floats();

    public abstract string[] Texts();
}

/// <summary>Columns between tabs, perhaps in quotation marks. The first is for the designer's marks.</summary>
internal sealed class TextColumns(string row) : DataColumns
{
    private readonly string[] columns = row.Split('\t');
    private int last;

    public override void Comment() => last++;

    public override int Int() => ToInt(Text());

    public override float Float() => ToFloat(Text());

    public override bool Bool() => bool.Parse(Text());

    public override string Text() => columns[++last].Trim('"');

    public override int[] Ints() => Array.ConvertAll(Texts(), ToInt);

    public override float[] Floats() => Array.ConvertAll(Texts(), ToFloat);

    public override string[] Texts() => Text().Split(',');

    private static int ToInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static float ToFloat(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}

/// <summary>Columns one after the other. Single ints are short where they are small; in arrays each takes four bytes.</summary>
internal sealed class ByteColumns(ReadOnlyMemory<byte> bytes) : DataColumns
{
    private ReadOnlyMemory<byte> rest = bytes;

    public bool IsAtEnd => rest.IsEmpty;

    public override void Comment() { }

    public override int Int()
    {
        uint value = 0;
        for (int shift = 0; shift < 35; shift += 7)
        {
            byte next = Take(1)[0];
            value |= (uint)(next & 0x7F) << shift;
            if (next < 0x80)
                return (int)value;
        }
        throw new FormatException("7 bit encoded int is invalid.");
    }

    public override float Float() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public override bool Bool() => Take(1)[0] != 0;

    public override string Text() => Encoding.UTF8.GetString(Take(Int()));

    public override int[] Ints() => Array(WholeInt);

    public override float[] Floats() => Array(Float);

    public override string[] Texts() => Array(Text);

    /// <summary>The next row, which begins with its length.</summary>
    public ReadOnlyMemory<byte> Row()
    {
        int length = Int();
        var row = rest[..length];
        rest = rest[length..];
        return row;
    }

    private int WholeInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    private T[] Array<T>(Func<T> read)
    {
        int count = WholeInt();
        if (count < 0 || count > rest.Length) // each element takes a byte at least
            throw new FormatException($"{count} elements cannot stand in {rest.Length} bytes.");
        var array = new T[count];
        for (int i = 0; i < count; i++)
            array[i] = read();
        return array;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        var taken = rest.Span[..count];
        rest = rest[count..];
        return taken;
    }
}

/// <summary>Writes a row's bytes while its class reads the text, so that both forms follow from the one description.</summary>
internal sealed class PackingColumns(string row) : DataColumns
{
    private readonly TextColumns text = new(row);
    private readonly MemoryStream bytes = new();

    private BinaryWriter Writer => field ??= new BinaryWriter(bytes, Encoding.UTF8);

    public byte[] Bytes => bytes.ToArray();

    public override void Comment() => text.Comment();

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
        Writer.Write(values.Length);
        Array.ForEach(values, write);
        return values;
    }
}

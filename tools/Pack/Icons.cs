/*
 * Paints one SVG drawing at many sizes and packs the results as an ICO for Windows, an ICNS for
 * macOS and a plain PNG. Write reads the drawing and saves the three files; ForWindows and ForMac
 * build their containers in memory from the PNG images that Paint makes.
 */
using System.Buffers.Binary;
using System.Text;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Pack;

/// <summary>Makes the program's icon for each desktop of the drawing that its window shows.</summary>
internal static class Icons
{
    private static readonly int[] WindowsSizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];

    // What macOS calls the sizes. It shows half of the pixels for each unit on a sharp display.
    private static readonly (string Name, int Size)[] MacSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    /// <returns>The files that it has written.</returns>
    public static IEnumerable<string> Write(string assets, string folder)
    {
        // As an iterator, the method does nothing until its result is enumerated. All three icons
        // are then made before the first is saved, and each file is written when the caller asks
        // for it.
        string svg = File.ReadAllText(Path.Combine(assets, "art", LumaretGame.Setup.Icon + ".svg"));
        foreach (var (ending, bytes) in new[] { ("ico", ForWindows(svg)), ("icns", ForMac(svg)), ("png", Paint(svg, 256)) })
        {
            string file = Path.Combine(folder, "Lumaret." + ending);
            File.WriteAllBytes(file, bytes);
            yield return file;
        }
    }

    private static byte[] ForWindows(string svg)
    {
        const int HeadLength = 6, EntryLength = 16;
        byte[][] images = [.. WindowsSizes.Select(size => Paint(svg, size))];
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        // Two reserved bytes, then type 1 for icons as a little-endian number, which is also how
        // BinaryWriter writes the numbers below.
        writer.Write([0, 0, 1, 0]);
        writer.Write((short)images.Length);
        // Images follow the whole directory, so with nine sizes the first begins at 6 + 16 * 9 =
        // 150.
        int start = HeadLength + EntryLength * images.Length;
        foreach (var (size, image) in WindowsSizes.Zip(images))
        {
            // Width, height, no palette, a reserved byte, one plane and 32 bits a pixel. Length
            // and offset follow and complete the 16 bytes.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]); // 256 is written as 0
            writer.Write(image.Length);
            writer.Write(start);
            start += image.Length;
        }
        // Must keep the order of the entries, since their offsets were added up in it.
        foreach (byte[] image in images)
            writer.Write(image);
        return bytes.ToArray();
    }

    private static byte[] ForMac(string svg)
    {
        byte[] images = [.. MacSizes.SelectMany(kind => Chunk(kind.Name, Paint(svg, kind.Size)))];
        return Chunk("icns", images);
    }

    /// <summary>
    /// The length is big-endian and includes the eight bytes of name and length: 100 bytes of
    /// content give 108. The name must have four ASCII characters. The whole ICNS file is such a
    /// chunk around the others.
    /// </summary>
    private static byte[] Chunk(string name, byte[] content)
    {
        byte[] length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
        return [.. Encoding.ASCII.GetBytes(name), .. length, .. content];
    }

    private static byte[] Paint(string svg, int size)
    {
        using var image = Sprite.PaintImage(svg, size);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}

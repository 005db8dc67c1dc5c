/*
 * Checks the binary protocol of InnerSerializer in both directions, and the unpacking that it
 * relies on. Answers are given as hex, cut into pieces and turned back into one line of text by
 * Read and Text, so that a case is just two strings. Commands are compared with the exact bytes
 * they should give. Random and oversized input then shows that reading ends in replies or an error
 * text, within a bounded amount of memory. A serializer keeps state between calls, so tests that
 * read make a new one for each stream.
 */
using System.IO.Compression;
using CsCheck;
using Lumaret.Network;

namespace Lumaret.Tests.Network;

/// <summary>Commands and answers, byte by byte.</summary>
public class FrameTests
{
    /// <summary>
    /// Four bytes that come once, ahead of the first frame of a stream.
    /// </summary>
    private const string Prefix = "11 22 33 44 ";

    /// <summary>
    /// A frame has a kind, a serial number, a length of two bytes with the low one first, the body,
    /// and 0000, which the length leaves out; with length 0 the 0000 is missing too. In the first
    /// case the body is 07 C8: request type 7, code 200. F0 announces a 16-bit number, so F0 1027
    /// is 10000. FA and FB announce bytes after a length of one or two bytes. The length after FD
    /// covers four bytes of unpacked size and the packed data: 0F00 is 4 + 11.
    /// </summary>
    [Theory]
    [InlineData("01 00 0200 07 C8 0000", "7 200")] // no body
    [InlineData("01 00 0600 F0 1027 F0 9101 0000", "10000 401")] // the same with 16-bit numbers
    [InlineData("01 09 0600 07 C8 F0 3412 00 0000", "7 200 3412|the type of pushID error 0")]
    [InlineData("01 00 0500 07 C8 F0 3412 0000", "7 200 3412")]
    [InlineData("01 00 0700 07 C8 F1 01020304 0000", "7 200 01020304")]
    [InlineData("01 00 0B00 07 C8 F4 0102030405060708 0000", "7 200 0102030405060708")]
    [InlineData("01 00 0300 07 C8 F5 0000", "7 200")]
    [InlineData("01 00 0600 07 C8 FA 02 6869 0000", "7 200 6869")]
    [InlineData("01 00 0700 07 C8 FB 0200 6869 0000", "7 200 6869")]
    [InlineData("01 00 0B00 07 C8 FC 0600 99999999 6869 0000", "7 200 6869")]
    [InlineData("01 00 0700 FA 02 3432 C8 FA 00 0000", "42 200 ")]
    [InlineData("01 00 0700 FA 02 7878 C8 FA 00 0000", "0 200 ")] // a text that is no number
    [InlineData("01 00 0800 FB 0200 3432 C8 FA 00 0000", "42 200 ")]
    [InlineData("01 00 0900 07 C8 FA 00 FA 03 616263 0000", "7 200  push abc")]
    [InlineData("00 05 0000 01 00 0000 01 00 0200 07 C8 0000", "7 200")] // answers to heartbeats tell nothing
    [InlineData("01 00 1400 07 C8 FD 0F00 05000000 78DACBC8000200061D0209 0000 01 00 0200 08 C8 0000", "7 200 6868686868|8 200")]
    [InlineData("01 00 1400 07 C8 FD 0F00 04000000 78DACBC8000200061D0209 0000 01 00 0200 08 C8 0000", "7 200|8 200")] // longer than announced
    [InlineData("01 00 1400 07 C8 FD 0F00 06000000 78DACBC8000200061D0209 0000 01 00 0200 08 C8 0000", "7 200|8 200")] // shorter
    [InlineData("01 00 0900 07 C8 FD 0300 05000000 0000 01 00 0200 08 C8 0000", "7 200|8 200")]
    [InlineData("01 00 0500 07 C8 FD 0F00 0000 01 00 0200 08 C8 0000", "7 200|8 200")] // longer than its frame
    [InlineData("01 00 0B00 07 C8 FD 0F00 05000000 78DA 0000 01 00 0200 08 C8 0000", "7 200|8 200")]
    [InlineData("01 00 0200 08 C8 0000 01 00 0300 07 C8 F7 0000", "8 200|7 200|BinaryParse unknown type:247, CommonId:7, commandType:7, Code:200")]
    [InlineData("01 00 0400 07 C8 FA 09 0000", "7 200|A frame ends within a value.")]
    public void Answers_are_read_wherever_they_are_cut(string frames, string expected)
    {
        byte[] stream = Convert.FromHexString((Prefix + frames).Replace(" ", ""));
        // Tries each piece size from single bytes to the whole stream, so a cut falls at each
        // place within a frame at least once.
        for (int size = 1; size <= stream.Length; size++)
            Assert.Equal(expected, Read(new InnerSerializer(), stream.Chunk(size)));
    }

    [Fact]
    public void Commands_are_written_as_the_server_reads_them()
    {
        var serializer = new InnerSerializer();
        // The length 7 is made of F0 and the number (3 bytes), FB and its length (3) and the
        // letter (1).
        Assert.Equal("01000700F03412FB010061" + "0000", Convert.ToHexString(serializer.Write(0x1234, "a"u8.ToArray())));
        Assert.Equal("00000000", Convert.ToHexString(serializer.WriteHeart()));
        // Heartbeats have a serial number of their own: the command before did not raise it, the
        // first heartbeat did.
        Assert.Equal("00010000", Convert.ToHexString(serializer.WriteHeart()));
        byte[] signUp = serializer.Write(1000, []);
        // Command 1000 gets four bytes in front, skipped here, and serial number 0 although
        // another command went before it.
        Assert.Equal("01000600F0E803FB00000000", Convert.ToHexString(signUp[4..]));
        Assert.Equal(Check(signUp), Check(serializer.Write(1000, [])));
        byte[] byHttp = serializer.SerializeHttpConnection(0x1234, "a"u8.ToArray());
        Assert.Equal("01000700F03412FB010061" + "0000", Convert.ToHexString(byHttp[4..]));
        Assert.Equal(Check(signUp), Check(byHttp));
        // The number is one byte, so the 257th command has 0 again.
        for (int serial = 0; serial <= 256; serial++) // counted anew
            Assert.Equal((byte)serial, serializer.Write(7, [])[1]);
        // Six bytes surround the content, and 32761 + 6 is 32767, or 7FFF, the largest signed
        // 16-bit length. One byte more is refused.
        Assert.Equal("FF7F", Convert.ToHexString(serializer.Write(7, new byte[32761])[2..4]));
        Assert.Throws<ArgumentException>(() => serializer.Write(7, new byte[32762]));

        // Combines the two halves of the leading four bytes by XOR. The tests compare only this
        // result, not the bytes themselves.
        static int Check(byte[] signed) => BitConverter.ToUInt16(signed, 0) ^ BitConverter.ToUInt16(signed, 2);
    }

    [Fact]
    public void Whatever_arrives_ends_in_answers_or_an_error()
    {
        byte[] sound = Convert.FromHexString((Prefix + "01 00 0900 07 C8 FA 00 FA 03 616263 0000 01 00 0B00 07 C8 FC 0600 99999999 6869 0000 01 00 0700 FB 0000 C8 FD 0300 0000").Replace(" ", ""));
        // Overwrites one to four bytes of a sound stream, which gets deeper into the reader than
        // purely random bytes do.
        var damaged = Gen.Select(Gen.Int[0, sound.Length - 1], Gen.Byte).Array[1, 4];
        var input = Gen.OneOf(Gen.Byte.Array[0, 80], damaged.Select(changes =>
        {
            byte[] bytes = [.. sound];
            foreach (var (place, value) in changes)
                bytes[place] = value;
            return bytes;
        }));
        // The text that Read returns is not looked at; an exception is what fails the sample.
        // Pieces of 7 bytes also cut the frames.
        input.Sample(bytes => Read(new InnerSerializer(), bytes.Chunk(7)), iter: 100_000);
    }

    [Theory]
    [InlineData(CompressType.Gzip)]
    [InlineData(CompressType.Zip)]
    public void What_is_packed_is_read_up_to_a_limit(CompressType type)
    {
        byte[] content = new byte[9000];
        // Random bytes with a fixed seed hardly shrink and are the same in each run. The limit is
        // inclusive: 9000 bytes pass at 9000 and fail at 8999.
        new Random(1).NextBytes(content);
        var packed = new MemoryStream();
        using (Stream stream = type == CompressType.Gzip ? new GZipStream(packed, CompressionLevel.Optimal) : new ZLibStream(packed, CompressionLevel.Optimal))
            stream.Write(content);
        Assert.Equal(content, CompressFactory.Decompress(type, packed.ToArray(), most: 9000));
        Assert.Throws<InvalidDataException>(() => CompressFactory.Decompress(type, packed.ToArray(), most: 8999));
    }

    [Fact]
    public void Packed_data_that_grows_beyond_its_announced_size_takes_no_memory()
    {
        var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            stream.Write(new byte[50_000_000]);
        // 50 million zeros pack to about a thousandth, so the lengths still fit 16 bits. The body
        // is 9 bytes longer than the packed data: type, code and 253 (3), the length (2) and the
        // unpacked size (4), which claims just 5 bytes.
        byte[] frame = [0, 0, 0, 0, 1, 0, .. Short(packed.Length + 9), 7, 200, 253, .. Short(packed.Length + 4), 5, 0, 0, 0, .. packed.ToArray(), 0, 0];
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Equal("7 200", Read(new InnerSerializer(), [frame]));
        // Unpacking everything first and comparing sizes afterwards would allocate some 50 MB and
        // fail here.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000_000);

        static byte[] Short(long value) => BitConverter.GetBytes((ushort)value);
    }

    /// <summary>What comes out of a stream that arrives in pieces.</summary>
    private static string Read(InnerSerializer serializer, IEnumerable<byte[]> pieces)
    {
        var replies = new List<CommandReply>();
        string? error = null;
        // Stops at the first error, but keeps the replies read up to then; the error is put last.
        foreach (byte[] piece in pieces)
            if ((error = serializer.Read(piece, replies)) != null)
                break;
        return string.Join('|', replies.Select(Text).Concat(error == null ? [] : [error]));
    }

    /// <summary>
    /// Data that is null adds nothing, while empty data adds a blank, which is why some expected
    /// texts end in one.
    /// </summary>
    private static string Text(CommandReply reply) =>
        $"{reply.RequestType} {reply.Code}{(reply.Data == null ? "" : " " + Convert.ToHexString(reply.Data))}{(reply.PushId == "" ? "" : " push " + reply.PushId)}";
}

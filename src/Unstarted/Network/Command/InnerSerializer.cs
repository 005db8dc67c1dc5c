using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Lumaret.Network;

/// <summary>What a server has to say to a command, or on its own.</summary>
/// <param name="Data">Null when there is none, or it was damaged on the way.</param>
/// <param name="PushId">Not empty where the server wants to know that it has arrived.</param>
public sealed record CommandReply(int RequestType, int Code, byte[]? Data, string PushId = "");

/// <summary>
/// Writes commands as the server reads them, and reads its answers. One belongs to one connection, or to the body of one
/// answer by HTTP. All numbers are little-endian.
/// </summary>
public sealed class InnerSerializer
{
    /// <summary>The command by which a connection begins.</summary>
    public const int SignUp = 1000;

    /// <summary>In bytes.</summary>
    public const int MostData = short.MaxValue - FieldTags;

    private const int FieldTags = 6; // what the two fields of a command need besides the data
    private const int HeaderLength = 4, TrailerLength = 2;
    private const int IntegrityConstant = 0x5A3C; // the server knows it, too

    // From the first tag on a byte tells what follows; below it, it is the value itself.
    private const byte FirstTag = 240, Int16Tag = 240, Int32Tag = 241, Int64Tag = 242, Float32Tag = 243, Float64Tag = 244, Vector2Tag = 245, Vector3Tag = 246,
        StringTag = 250, LongStringTag = 251, MessageTag = 252, PackedTag = 253;

    private const byte Heart = 0, Normal = 1;

    private readonly byte[] serials = new byte[2];
    private byte[] pending = [];
    private bool isPrefixDue = true;

    /// <summary>The frame that tells the server that the game is still there.</summary>
    public byte[] WriteHeart() => [Heart, serials[Heart]++, 0, 0];

    /// <summary>The frame of a command. That of the sign-up is signed and begins everything anew.</summary>
    /// <exception cref="ArgumentException">There is more than <see cref="MostData"/>.</exception>
    public byte[] Write(int requestType, byte[] data) => Write(requestType, data, isSigned: requestType == SignUp);

    /// <summary>The same for a request by HTTP. Each is signed, as no sign-up has gone before.</summary>
    public byte[] SerializeHttpConnection(int requestType, byte[] data) => Write(requestType, data, isSigned: true);

    private byte[] Write(int requestType, byte[] data, bool isSigned)
    {
        if (data.Length > MostData)
            throw new ArgumentException($"{data.Length} bytes are more than a command can carry.", nameof(data));
        var frame = new MemoryStream();
        using var writer = new BinaryWriter(frame);
        if (requestType == SignUp)
        {
            Array.Clear(serials);
            (pending, isPrefixDue) = ([], true);
        }
        if (isSigned)
        {
            short random = (short)RandomNumberGenerator.GetInt32(short.MinValue, short.MaxValue);
            writer.Write(random);
            writer.Write((short)(random ^ IntegrityConstant));
        }
        writer.Write(Normal);
        writer.Write(isSigned ? (byte)0 : serials[Normal]++);
        writer.Write((short)(data.Length + FieldTags));
        writer.Write(Int16Tag);
        writer.Write((short)requestType);
        writer.Write(LongStringTag);
        writer.Write((short)data.Length);
        writer.Write(data);
        writer.Write((short)0);
        return frame.ToArray();
    }

    /// <summary>Reads what has arrived. What is not whole yet waits for the rest.</summary>
    /// <returns>What is wrong with it, or null. After that nothing more can be read here.</returns>
    public string? Read(ReadOnlySpan<byte> arrived, List<CommandReply> replies)
    {
        ReadOnlySpan<byte> rest = pending.Length == 0 ? arrived : [.. pending, .. arrived];
        try
        {
            while (rest.Length >= HeaderLength)
            {
                int length = BinaryPrimitives.ReadUInt16LittleEndian(rest[2..]), end = HeaderLength;
                if (!isPrefixDue && rest[0] != Heart && length != 0) // else these bytes are all: the prefix, or the answer to a heartbeat
                {
                    end += length + TrailerLength;
                    if (rest.Length < end)
                        break;
                    ReadFrame(new Fields(rest[HeaderLength..end]), length, replies);
                }
                isPrefixDue = false;
                rest = rest[end..];
            }
            pending = rest.ToArray();
            return null;
        }
        catch (InvalidDataException e)
        {
            pending = [];
            return e.Message;
        }
    }

    private static void ReadFrame(Fields fields, int length, List<CommandReply> replies)
    {
        byte first = fields.Byte();
        int headerLength = 2; // by name: texts count as if they were empty
        int requestType = first;
        if (first >= FirstTag)
        {
            headerLength = first == StringTag ? 3 : 4;
            requestType = first switch { StringTag => Number(fields.Take(fields.Byte())), LongStringTag => Number(fields.Take(fields.Short())), _ => fields.Short() };
        }
        int code = fields.Byte();
        if (code >= FirstTag)
        {
            headerLength += 2;
            code = fields.Short();
        }
        if (headerLength == length)
        {
            replies.Add(new CommandReply((ushort)requestType, code, null));
            return;
        }
        byte tag = fields.Byte();
        replies.Add(new CommandReply(requestType, code, null)); // whoever waits for it gets it, whatever is wrong with the rest
        byte[]? data = tag switch
        {
            < FirstTag or Vector2Tag or Vector3Tag => null,
            Int16Tag => fields.Take(2).ToArray(),
            Int32Tag or Float32Tag => fields.Take(4).ToArray(),
            Int64Tag or Float64Tag => fields.Take(8).ToArray(),
            StringTag => fields.Take(fields.Byte()).ToArray(),
            LongStringTag => fields.Take(fields.Short()).ToArray(),
            MessageTag => fields.TakeMessage().ToArray(),
            PackedTag => Unpack(ref fields),
            _ => throw new InvalidDataException($"BinaryParse unknown type:{tag}, CommonId:{requestType}, commandType:{first}, Code:{code}"),
        };
        replies[^1] = replies[^1] with { Data = data };
        if (fields.Left <= TrailerLength)
            return;
        byte idTag = fields.Byte();
        if (idTag != StringTag)
            throw new InvalidDataException($"the type of pushID error {idTag}");
        replies[^1] = replies[^1] with { PushId = Encoding.UTF8.GetString(fields.Take(fields.Byte())) };
    }

    private static int Number(ReadOnlySpan<byte> text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;

    /// <returns>Null when it does not become as long as announced. Then only this answer has lost its data.</returns>
    private static byte[]? Unpack(ref Fields fields)
    {
        int count = fields.Short();
        if (Math.Max(count, sizeof(uint)) > fields.Left)
        {
            fields.Take(fields.Left); // it would go on beyond its frame
            return null;
        }
        uint size = BinaryPrimitives.ReadUInt32LittleEndian(fields.Take(sizeof(uint)));
        if (count < sizeof(uint))
            return null;
        byte[] packed = fields.Take(count - sizeof(uint)).ToArray();
        try
        {
            byte[] unpacked = CompressFactory.Decompress(CompressType.Zip, packed, most: size);
            return unpacked.Length == size ? unpacked : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>The bytes of a frame after its header, taken one after another.</summary>
    private ref struct Fields(ReadOnlySpan<byte> rest)
    {
        private ReadOnlySpan<byte> rest = rest;

        public readonly int Left => rest.Length;

        public byte Byte() => Take(1)[0];

        public ushort Short() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));

        public ReadOnlySpan<byte> Take(int count)
        {
            if ((uint)count > rest.Length)
                throw new InvalidDataException("A frame ends within a value.");
            var taken = rest[..count];
            rest = rest[count..];
            return taken;
        }

        /// <summary>A message after its length and a number that nobody needs.</summary>
        public ReadOnlySpan<byte> TakeMessage()
        {
            int count = Short() - sizeof(uint);
            Take(sizeof(uint));
            return Take(count);
        }
    }
}

using System.Security.Cryptography;

namespace Lumaret.Engine.Tests;

public sealed class Md5Tests
{
    [Fact]
    public void It_is_the_checksum_that_everybody_else_knows()
    {
        byte[] data = new byte[300];
        new Random(1).NextBytes(data);
        for (int length = 0; length <= data.Length; length++) // a block has 64 bytes, and its end is special
            Assert.Equal(Convert.ToHexStringLower(MD5.HashData(data.AsSpan(0, length))), Md5.Of(data.AsSpan(0, length)));
    }
}

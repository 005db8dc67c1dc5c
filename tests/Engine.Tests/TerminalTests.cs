/*
 * Checks that Terminal.Print swallows the exceptions of a broken error stream, with a writer in
 * place of Console.Error that fails on each character.
 */
using System.Text;

namespace Lumaret.Engine.Tests;

public class TerminalTests
{
    [Theory]
    [InlineData(typeof(IOException))] // the disk is full
    [InlineData(typeof(UnauthorizedAccessException))] // the game was started without any place for notes
    public void A_note_that_cannot_be_written_ends_nothing(Type fault)
    {
        var before = Console.Error;
        Console.SetError(new FullDisk(fault));
        Terminal.Print("note");
        Console.SetError(before);
    }

    private sealed class FullDisk(Type fault) : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        /// <summary>
        /// The other Write methods of TextWriter end up here, so one override is enough.
        /// </summary>
        public override void Write(char value) => throw (Exception)Activator.CreateInstance(fault)!;
    }
}

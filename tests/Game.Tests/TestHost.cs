namespace Lumaret.Tests;

internal static class TestHost
{
    /// <summary>A host with the game's assets and components, and those of these tests.</summary>
    public static HeadlessHost Create() => new(new HostSetup { Components = [typeof(Program).Assembly, typeof(TestHost).Assembly] });
}

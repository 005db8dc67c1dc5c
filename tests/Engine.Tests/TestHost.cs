namespace Lumaret.Engine.Tests;

internal static class TestHost
{
    /// <summary>A host with the game's pictures and motion, and the components of these tests.</summary>
    public static HeadlessHost Create(string? assetFolder = null) => new(new HostSetup
    {
        Components = [typeof(TestHost).Assembly],
        AssetFolder = assetFolder ?? new HostSetup().AssetFolder,
    });
}

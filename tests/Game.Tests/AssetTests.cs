namespace Lumaret.Tests;

public class AssetTests
{
    [Fact]
    public void Every_asset_of_the_game_can_be_read()
    {
        using var host = TestHost.Create();
        AssetTrial.Draw(host);
    }
}

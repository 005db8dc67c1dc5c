using Lumaret.Core;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Tools;

namespace Lumaret.Tests.Core;

/// <summary>Plays as a player does: with the pointer, on the classic screen.</summary>
public sealed class PlayedRoundTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Components = [typeof(Program).Assembly], Seed = 7, Clock = new ReadingClock() });
    private readonly GameData data;

    public PlayedRoundTests()
    {
        foreach (string table in new[] { "Color2EffectResource", "UIForm" })
            GameEntry.DataTable.LoadDataTable(table, AssetUtility.GetDataTableAsset(table, true));
        host.Run(0.1f);
        EffectResourceManager.Instance.Init();
        data = HeadlessClassic.StartOn(host).Game.GameData;
        host.Scenes.Load(nameof(Scenes.Color2Scene));
        host.Run(2);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_round_is_played_with_the_pointer_alone()
    {
        var player = new ScreenPlayer(host, data);
        int drops = 0, score = 0;
        for (; player.DropFirstFit(); drops++)
        {
            Assert.True(data.ScoreData.CurScore > score, $"Drop {drops} was refused.");
            score = data.ScoreData.CurScore;
            host.Run(0.5f);
        }
        Assert.True(drops > 3);
    }
}

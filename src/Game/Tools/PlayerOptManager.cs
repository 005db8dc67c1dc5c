using Lumaret.Core;

namespace Lumaret.Tools;

/// <summary>Records a round so that it can be watched again. Recording is switched off; how often a round was opened is counted for reports.</summary>
public sealed class PlayerOptManager : SingletonScript<PlayerOptManager>, IRoundCompanion
{
    private bool hasRecord; // of the present round, from its beginning

    public GameData? gameData { get; set; }

    void IRoundCompanion.OnNewRound() => CountOpening();

    void IRoundCompanion.OnRoundStart(bool isNew)
    {
        if (!isNew)
            CountOpening();
    }

    private void CountOpening()
    {
        if (gameData is not { PlayerData: var player })
            return;
        if (player.PutBlockCount == 0)
        {
            hasRecord = true;
            player.CurGameOpenTimesClassic = 0;
        }
        else if (hasRecord)
            player.CurGameOpenTimesClassic++;
    }
}

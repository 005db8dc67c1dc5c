using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey;

/// <summary>Runs the levels: it turns what the player does into steps on the journey's data and tells everybody what has come of them.</summary>
public sealed partial class JourneyLoop(JGameData data, ILevelSource levels, ITraySource trays, IReadOnlyList<IRoundCompanion> companions)
    : BaseGameLoop(data, trays, companions)
{
    private bool isNewLevel;

    private JLevelData Level => data.JLevelData;

    /// <summary>The player has come to the journey. His level goes on, or the next one begins.</summary>
    public void Enter()
    {
        AddEvent();
        Tell(static companion => companion.OnEnterGame());
        Fire(UILoadStartEvent.Create());
        ShowNextRound();
        data.SaveData();
    }

    public override void StartNewGame()
    {
        if (levels.GetLevel() is not { } level)
        {
            LeaveForHomePage();
            return;
        }
        BeginAttempt();
        data.BeginLevel(level);
        Trays.RoundBegins();
        Tell(static companion => companion.OnNewRound());
        isNewLevel = true;
        DealTray();
        Present();
    }

    /// <summary>The player can play from now on.</summary>
    public override void StartGame()
    {
        Round.Stage = RoundStage.Playing;
        Fire(PreventClickImageHideEvent.Create());
        bool isNew = isNewLevel;
        isNewLevel = false;
        Tell(companion => companion.OnRoundStart(isNew));
        GenBlockGroupEnd();
        data.SaveData();
    }

    protected override void ShowNextRound()
    {
        if (data.HasStartedLevel && levels.IsStillTheSame(Level.CurLevelConfig))
        {
            BeginAttempt();
            Present();
        }
        else
            StartNewGame();
    }

    protected override void ReplayGame()
    {
        if (Round.Stage != RoundStage.Playing)
            return;
        if (Level.Score > 0)
            Tell(static companion => companion.OnReplay());
        data.JPlayerData.CurRoundUsedReplay = true;
        StartNewGame();
    }

    /// <summary>All levels have been won, or one is missing.</summary>
    private void LeaveForHomePage()
    {
        ChangeRound(RoundStage.Left);
        Logging.LogWarning($"There is no level {Level.ConfigLevelId} to play.");
        Fire(PreventClickImageHideEvent.Create());
        Fire(ShowHomePageEvent.Create());
        Fire(ShowIslandEvent.Create());
    }

    private void BeginAttempt()
    {
        ChangeRound(RoundStage.Starting);
        waiting = new GameOverWaitingList();
    }

    /// <summary>Shows board and tray, and whatever opens a level. It is judged when that has closed.</summary>
    private void Present()
    {
        Fire(PreventClickImageShowEvent.Create());
        Fire(JTopInitEvent.Create(Level, isNewLevel));
        Fire(ChessBlockInitEvent.Create(data.BasicData));
        Fire(BlockGroupReGeneratorEvent.Create(data.GetBottomBlocks()));
        var shown = Round;
        ShowTip(() =>
        {
            if (!shown.IsDestroyed) // else the banner has closed because the player goes elsewhere
                Explain(() => RateManager.Instance.OnGameStart(() =>
                {
                    if (shown.Stage == RoundStage.Starting && !shown.IsDestroyed)
                        StartGame();
                }));
        });
    }

    /// <summary>The banner names what a new level asks for.</summary>
    private void ShowTip(Action next)
    {
        if (!isNewLevel || GameEntry.UI.OpenUIForm(UIFormId.JourneyLevelTip, new JourneyLevelTipFormData(Level, next)) == null)
            next();
    }

    /// <summary>The first level of a kind explains what is collected there.</summary>
    private void Explain(Action next)
    {
        string kind = Level.CurLevelConfig?.LevelType ?? "";
        var known = data.JPlayerData.CompletedCollectionLevelTypeStrList;
        if (JourneyCollectionGuidanceForm.TextOf(kind) == null || known.Contains(kind)
            || GameEntry.UI.OpenUIForm(UIFormId.JourneyCollectionGuidanceForm, new JourneyCollectionGuidanceFormData(kind, data.GetChessBoard(), next)) == null)
        {
            next();
            return;
        }
        known.Add(kind);
        data.SaveData();
    }
}

namespace Lumaret.Core;

/// <summary>The order of a turn, and when those who go along with it are told. Each kind of game fills in the steps.</summary>
/// <param name="companions">They are told in the order of the list. One that fails stops nobody.</param>
public abstract partial class BaseGameLoop(BaseGameData data, ITraySource trays, IReadOnlyList<IRoundCompanion> companions)
{
    /// <summary>The round under way, or the last one.</summary>
    public GameRound Round { get; private set; } = new() { Stage = RoundStage.Left };

    protected ITraySource Trays { get; } = trays;

    /// <summary>Shows a new round, which can be played once <see cref="StartGame"/> runs.</summary>
    public virtual void StartNewGame() => StartGame();

    public virtual void StartGame() => CheckGameOverOrGenBlock();

    /// <summary>The player goes elsewhere.</summary>
    public virtual void Release()
    {
        ChangeRound(RoundStage.Left);
        endListening?.Invoke();
        endListening = null;
        Tell(static companion => companion.OnLeaveGame());
        data.SaveData();
    }

    /// <summary>One turn, from the drop of a group to the question whether the round goes on.</summary>
    protected void ReceiveInput(BlockGroupPutEvent put)
    {
        Tell(static companion => companion.BeforePut());
        var putBlocks = DOPutBlockGroup(put);
        Tell(companion => companion.OnPut(put));
        Fire(BlockGroupPutEndEvent.Create(put.BlockGroupEntityData, putBlocks));

        var lines = data.GetCanClearLines(put);
        Tell(companion => companion.BeforeClearLines(lines));
        DOClearLines(put, lines);
        Tell(companion => companion.AfterClearLines(lines));

        DOAddScore(put);
        DOShowEffect(put);
        DORemoveBlockGroup(put);
        Tell(static companion => companion.OnGroupRemoved());
        CheckGameOverOrGenBlock();
    }

    /// <returns>Where the group's blocks lie now.</returns>
    protected abstract IReadOnlyList<PutBlock> DOPutBlockGroup(BlockGroupPutEvent put);

    /// <param name="lines">The full lines through the group; there may be none.</param>
    protected abstract void DOClearLines(BlockGroupPutEvent put, IReadOnlyList<int> lines);

    protected abstract void DOAddScore(BlockGroupPutEvent put);

    protected abstract void DOShowEffect(BlockGroupPutEvent put);

    protected abstract void DORemoveBlockGroup(BlockGroupPutEvent put);

    protected virtual void CheckGameOverOrGenBlock() => DOGenBlockGroup();

    /// <summary>Deals a new tray when this one is used up.</summary>
    protected virtual void DOGenBlockGroup() => GenBlockGroupEnd();

    /// <summary>The tray stands, be it new or not.</summary>
    protected virtual void GenBlockGroupEnd()
    {
        Tell(static companion => companion.OnTrayStands());
        DOGameOver();
    }

    /// <summary>Puts three new groups into the tray.</summary>
    protected BlockGroupData?[] Deal()
    {
        var dealt = Trays.Deal();
        var tray = data.TakeTray(dealt);
        Tell(companion => companion.OnTrayDealt(dealt));
        return tray;
    }

    /// <summary>Ends the round when nothing fits, unless somebody keeps it alive.</summary>
    protected virtual void DOGameOver()
    {
        Round.Stage = RoundStage.Playing;
        bool isStuck = data.CheckGameOver(out int cannotPut);
        if (!isStuck)
            Fire(GameWarningShowEvent.Create(cannotPut));
        Fire(BlockGroupStateChangeEvent.Create(data.GetBottomBlocks())); // a grey tray tells why it ends
        if (!isStuck)
            Tell(static companion => companion.OnIdle());
        else if (Ask(companion => companion.KeepsAlive(Round)))
            Round.Stage = RoundStage.AwaitingRevive;
        else
        {
            Fire(GameOverTriggerEvent.Create());
            GameOver();
        }
    }

    /// <summary>The round has ended stuck.</summary>
    protected abstract void GameOver();

    /// <summary>Lets somebody show something before what follows the round, which comes once, and not when another round has begun.</summary>
    /// <param name="patienceSeconds">What neither comes nor fails does not hold it up longer.</param>
    protected void ShowInBetween(float patienceSeconds, Action next)
    {
        var ended = Round;
        if (Ask(companion => companion.ShowsInBetween(GoOn)))
            ended.After(patienceSeconds, GoOn);
        else
            GoOn();

        void GoOn()
        {
            if (ended.IsDestroyed || ended.IsFormRequested)
                return;
            ended.IsFormRequested = true;
            next();
        }
    }

    /// <summary>Begins a round or leaves the last one. What the old one has put off does not happen any more.</summary>
    protected void ChangeRound(RoundStage stage)
    {
        Round.Drop();
        Round = new GameRound { Stage = stage };
    }

    protected void Tell(Action<IRoundCompanion> hook)
    {
        foreach (var companion in companions)
            Host.Current.Try(hook, companion);
    }

    /// <summary>Whether one of them says yes. Those after him are not asked.</summary>
    protected bool Ask(Func<IRoundCompanion, bool> question)
    {
        bool isYes = false;
        foreach (var companion in companions)
        {
            Host.Current.Try(asked => isYes = question(asked), companion);
            if (isYes)
                break;
        }
        return isYes;
    }

    protected void Fire(GameEvent happened) => Host.Current.Events.Fire(this, happened);
}

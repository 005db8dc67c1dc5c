namespace Lumaret.Core;

/// <summary>The order of a turn. Each kind of game fills in the steps.</summary>
public abstract class BaseGameLoop
{
    /// <summary>Shows a new round, which can be played once <see cref="StartGame"/> runs.</summary>
    public virtual void StartNewGame() => StartGame();

    public virtual void StartGame() => CheckGameOverOrGenBlock();

    public abstract void Release();

    /// <summary>One turn, from the drop of a group to the question whether the round goes on.</summary>
    protected void ReceiveInput(BlockGroupPutEvent put)
    {
        DOPutBlockGroup(put);
        DOClearLines(put);
        DOAddScore(put);
        DOShowEffect(put);
        DORemoveBlockGroup(put);
        CheckGameOverOrGenBlock();
    }

    protected abstract void DOPutBlockGroup(BlockGroupPutEvent put);

    protected abstract void DOClearLines(BlockGroupPutEvent put);

    protected abstract void DOAddScore(BlockGroupPutEvent put);

    protected abstract void DOShowEffect(BlockGroupPutEvent put);

    protected abstract void DORemoveBlockGroup(BlockGroupPutEvent put);

    protected virtual void CheckGameOverOrGenBlock() => DOGenBlockGroup();

    /// <summary>Deals a new tray when this one is used up.</summary>
    protected virtual void DOGenBlockGroup() => GenBlockGroupEnd();

    /// <summary>The tray stands, be it new or not.</summary>
    protected virtual void GenBlockGroupEnd() => DOGameOver();

    /// <summary>Ends the round when nothing fits.</summary>
    protected abstract void DOGameOver();
}

/*
 * Places a fresh round on entry and destroys it on leaving; Ended changes to this same state,
 * which begins the next round.
 */
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>Plays one round after another.</summary>
public sealed class RoundProcedure : Procedure
{
    private Round? round;

    protected override void OnEnter()
    {
        round = Host.Assets.Get<Template>("play").Place(Host.Root).Get<Round>();
        round.Ended += ChangeState<RoundProcedure>;
    }

    protected override void OnLeave(bool isShutdown) => round?.Object.Destroy();
}

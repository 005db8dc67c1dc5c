/*
 * Plays the steps of a record one after another in a routine that starts with the round. For each
 * step it shows the progress, waits about as long as the player did, waits for the group if the
 * step needs one, takes the step and lets the hand finish. Steps act through GroupHand or through
 * events of the game, and some only show a message. The buttons change nothing but isPaused and
 * speed, which the routine reads while it waits. RecordedRound learns through HasNextStep whether
 * the round has to go on.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Platform;
using Lumaret.Recording;

namespace Lumaret.Studio;

/// <summary>Plays a record on the classic screen, with the pauses that the player made. Whoever watches can pause and hurry it.</summary>
public sealed class PlayerOptReplay : IRoundCompanion
{
    private const float MoveSeconds = 0.25f, OfferSeconds = 1, TurnSeconds = 1, AfterPutSeconds = 0.2f;
    private const float LongestSeconds = 20, ShortenedSeconds = 2; // nobody waits while the player was away
    private const float Patience = 3;

    private readonly PlayerOptReplayData record;
    private readonly RecordedRound round;
    private readonly SceneObject panel;
    private readonly Label info;
    private readonly GroupHand hand;
    private Routine? playing;
    private bool isPaused;
    private float speed = 1;

    /// <param name="panel">A copy of the template "replay", which knows no components of this program: the game tries out all templates.</param>
    public PlayerOptReplay(PlayerOptReplayData record, RecordedRound round, SceneObject panel)
    {
        (this.record, this.round, this.panel) = (record, round, panel);
        info = panel.Find("info")!.Get<Label>();
        hand = new GroupHand(panel.Host);
        OnClick("pause", label => label.Text = (isPaused = !isPaused) ? "Go On" : "Pause");
        // Switches between 1 and 2: 3 - 1 is 2, and 3 - 2 is 1. The label shows the new speed.
        OnClick("speed", label => label.Text = $"Speed {speed = 3 - speed}");
    }

    private GameTime Time => panel.Host.Time;

    private void OnClick(string name, Action<Label> act)
    {
        var button = panel.Find(name)!;
        button.Get<Button>().Clicked += () => act(button.Children[0].Get<Label>());
    }

    void IRoundCompanion.OnRoundStart(bool isNew)
    {
        // A routine left from an earlier round would play the same record alongside the new one.
        playing?.Stop();
        playing = panel.Host.Routines.Start(Play(), panel);
    }

    private IEnumerator<Wait> Play()
    {
        int groups = record.Steps.OfType<PlayerOptPutBlockStep>().Count(), placed = 0;
        PlayerOptReplayStepBase? last = null;
        foreach (var (i, step) in record.Steps.Index())
        {
            // Only for the text. Without a time on both steps there is no difference to show, so
            // it is 0.
            long taken = last is { TimeTaken: > 0 } && step.TimeTaken > 0 ? step.TimeTaken - last.TimeTaken : 0;
            info.Text = $"Script {record.DramaId}, round {record.LTRoundCount}, target {record.TargetScore}{(step is PlayerOptCreateBlocksStep offer ? $", segment {offer.SegmentID}, weapon {offer.WeaponID}" : "")}\n"
                + $"Step {i + 1} of {record.Steps.Count}, {taken} ms, group {placed} of {groups}";
            // A pause holds the loop even when nothing is left to wait, so it also works before a
            // step that comes at once. At speed 2 a wait of 3 seconds takes 1.5.
            for (float left = SecondsUntil(step, last); left > 0 || isPaused; left -= isPaused ? 0 : Time.Delta * speed)
                yield return Wait.Frame;
            // This wait heeds neither pause nor speed. When Patience runs out the step is tried
            // all the same, and a put into an empty slot then ends the replay with the message
            // below.
            if (SlotOf(step) is { } slot)
                for (float left = Patience; hand.GroupIn(slot) == null && left > 0; left -= Time.Delta)
                    yield return Wait.Frame; // the tray is on its way
            // Has to be set before the step is taken: RecordedRound keeps the round alive while
            // this is true, so the last step must already find it false for the round to be able
            // to end.
            round.HasNextStep = i + 1 < record.Steps.Count;
            if (!Take(step))
            {
                GameEntry.UI.OpenUIForm(UIFormId.MsgTip, $"Step {i + 1} cannot be played");
                yield break;
            }
            yield return Wait.Until(() => !hand.IsBusy);
            placed += step is PlayerOptPutBlockStep ? 1 : 0;
            last = step;
        }
        GameEntry.Event.Fire(this, SecondChanceFailedEvent.Create()); // if it is stuck, it ends now
        GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "record play done");
    }

    private static int? SlotOf(PlayerOptReplayStepBase step) => step switch
    {
        PlayerOptPutBlockStep put => put.BlockIndex,
        PlayeroptRotateBlock turn => turn.BlockIndex,
        _ => null,
    };

    /// <summary>The steps themselves take their time, too: a group that was dropped at some moment sets out before it.</summary>
    private static float SecondsUntil(PlayerOptReplayStepBase step, PlayerOptReplayStepBase? last)
    {
        // The first rule that fits decides. Recorded times count only when the step is no offer
        // and does not follow a turn.
        if (last == null)
            return 0;
        if (step is PlayerOptCreateBlocksStep)
            return OfferSeconds;
        if (last is PlayeroptRotateBlock)
            return TurnSeconds;
        // Times are in milliseconds: from 12000 to 15500 makes 3.5 seconds. If the last step has
        // no time the wait is ShortenedSeconds; if only this one has none, it is 0.
        float seconds = last.TimeTaken == 0 ? ShortenedSeconds : step.TimeTaken == 0 ? 0 : (step.TimeTaken - last.TimeTaken) / 1000f;
        // Added before the limit is checked, so 19.9 seconds become 20.1 and are shortened to 2.
        if (last is PlayerOptPutBlockStep && step is PlayeroptRotateBlock or PlayerOptClickRotateBtn)
            seconds += AfterPutSeconds;
        // The move is taken off after the shortening: 25 seconds become 2, and 1.75 before a put.
        // The result can be negative, as for a put 0.1 seconds after the last step; the caller
        // then does not wait.
        return (seconds > LongestSeconds ? ShortenedSeconds : seconds) - (step is PlayerOptPutBlockStep ? MoveSeconds : 0);
    }

    /// <returns>False when the round has come to another point than the recorded one.</returns>
    private bool Take(PlayerOptReplayStepBase step)
    {
        switch (step)
        {
            case PlayerOptPutBlockStep put:
                // The cell is worked out from the recorded place and the shape of the group that
                // is in the slot now. At speed 2 the move takes 0.125 seconds.
                return hand.GroupIn(put.BlockIndex) is { } group
                    && hand.Put(put.BlockIndex, DropPlace.CellUnder(Shapes.Get(group.EntityData.GroupData.ShapeId), put.GetPlace()), MoveSeconds / speed);
            case PlayeroptRotateBlock turn:
                return hand.Turn(turn.BlockIndex);
            case PlayerOptClickRotateBtn:
                GameEntry.Event.Fire(this, RotateBoosterSelectedEvent.Create());
                break;
            case PlayerOptRecordRelive:
                GameEntry.Event.Fire(this, SecondChanceRewardedEvent.Create());
                break;
            case PlayerOptAddBoosterStep gain:
                GameEntry.UI.OpenUIForm(UIFormId.MsgTip, $"{gain.boosterType} +{gain.addCount}");
                break;
            case PlayeroptRvAction form:
                GameEntry.UI.OpenUIForm(UIFormId.MsgTip, $"{form.optRvType}{form.optRvAction}");
                break;
        }
        return true; // an offer comes by itself when the tray is empty
    }
}

using Lumaret.Core.Events;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Startup;

namespace Lumaret.Features;

/// <summary>The end of a classic round: what it has brought, and the way to the next.</summary>
public sealed class Color2GameOverForm : UGuiForm
{
    public required Label Title { get; set; }

    public required Label Score { get; set; }

    public required Label Best { get; set; }

    /// <summary>Crown and confetti, for a new best only.</summary>
    public required SceneObject Party { get; set; }

    public required Button PlayAgain { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        PlayAgain.Clicked += () => Close(() => GameEntry.Event.Fire(this, StartNewGameEvent.Create()));
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        if (userData is GameOverFormData round)
        {
            Title.Text = round.IsNewHigh ? "New Best!" : "Game Over";
            Score.Text = $"{round.CurScore}";
            Best.Text = $"Best {round.BestScore}";
            Party.Active = round.IsNewHigh;
        }
        GameEntry.Event.Fire(this, GameOverFormShowEvent.Create());
    }
}

using Lumaret.Engine.Drawing;

namespace Lumaret.Slice;

/// <summary>What a card tells about the round that has ended.</summary>
public sealed class GameOver : Component
{
    public required Label Title { get; set; }

    public required Label Score { get; set; }

    public required Label Best { get; set; }

    /// <summary>Crown and confetti, for a new best only.</summary>
    public required SceneObject Party { get; set; }

    public void Show(int score, int bestBefore)
    {
        bool isBest = score > bestBefore;
        Title.Text = isBest ? "New Best!" : "Game Over";
        Score.Text = $"{score}";
        Best.Text = isBest ? $"Previous best {bestBefore}" : $"Best {bestBefore}";
        Party.Active = isBest;
        Host.Audio.Play(isBest ? "new_best" : "game_over");
    }
}

namespace Lumaret.Features;

/// <summary>What a game-over form shows.</summary>
public sealed record GameOverFormData(int BestScore, int CurScore, int GameOverDialogCount, bool IsNewHigh);

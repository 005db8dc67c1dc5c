namespace Lumaret.Core;

/// <summary>What a game-over form shows.</summary>
public sealed record GameOverFormData(int BestScore, int CurScore, int GameOverDialogCount, bool IsNewHigh);

namespace Lumaret.Journey;

/// <summary>A series of levels. The player comes to them in the order of their ids.</summary>
/// <param name="LevelConfig">The file of its levels.</param>
public sealed record DRJourneyLevelPara(int JourneyId, string LevelConfig = "");

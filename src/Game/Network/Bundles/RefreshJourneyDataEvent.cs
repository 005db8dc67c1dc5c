namespace Lumaret.Network;

/// <summary>A download has brought other content for the journey. Who keeps some of it reads it again.</summary>
public sealed class RefreshJourneyDataEvent : SignalEvent<RefreshJourneyDataEvent>;

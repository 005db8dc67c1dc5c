/*
 * Bare signals without data of their own; SettingForm fires both Show events from its home button.
 */
namespace Lumaret.Presentation.Shared;

public sealed class ShowHomePageEvent : SignalEvent<ShowHomePageEvent>;

public sealed class HideHomePageEvent : SignalEvent<HideHomePageEvent>;

public sealed class ShowIslandEvent : SignalEvent<ShowIslandEvent>;

public sealed class HideIslandEvent : SignalEvent<HideIslandEvent>;

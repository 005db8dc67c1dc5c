namespace Lumaret.Presentation.Shared;

/// <summary>The page on which a settings button sits.</summary>
public enum OnSettingClickPage
{
    HomePage,
    Classic,
    Journey,
}

/// <summary>What the settings form is opened with.</summary>
public sealed record SettingFormData(OnSettingClickPage ClickPage);

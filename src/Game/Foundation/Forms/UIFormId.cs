namespace Lumaret.Foundation;

/// <summary>The forms by the ids of their table.</summary>
public enum UIFormId
{
    Undefined = 0,
    GameOverForm = 1,
    SettingForm = 2,
    GDPRForm = 3,
    FreeBooster = 4,

    /// <summary>A short message; the user data is its text.</summary>
    MsgTip = 5,
    SecondChance = 6,
    FreeBonus = 7,
    JourneyMap = 8,
    JourneySouvenir = 9,
    JourneyPoster = 10,
    RazazorArovOver = 11,
    JourneyLevelTip = 12,
    JourneyClassicEntry = 13,
    JourneyLevelWinTip = 14,
    JourneySouvenirDetail = 15,
    ColorGameOverFrom = 16,
    ColorSettingForm = 17,
    Color2GameOverForm = 18,
    RatePopupForm = 21,
    CollectionGameOverForm = 22,
    JourneyCollectionGuidanceForm = 23,
    FlareGameOverForm = 24,
}

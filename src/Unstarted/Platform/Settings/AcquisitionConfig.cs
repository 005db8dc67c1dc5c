namespace Lumaret.Platform;

/// <summary>Which events the attribution service hears of, by where the player comes from. The members are named as in the settings' JSON.</summary>
public sealed class AcquisitionConfig
{
    public List<Postback_strategy_listItem> postback_strategy_list { get; set; } = [];
}

/// <summary>The events for the players of one source.</summary>
public sealed class Postback_strategy_listItem
{
    public string media_source { get; set; } = "";

    public List<string> campaign { get; set; } = [];

    public List<Event_listItem> event_list { get; set; } = [];

    public string adset { get; set; } = "";
}

/// <summary>How one event is reported; without a rule of its own always, and as it is.</summary>
public sealed class Event_listItem
{
    public string event_name { get; set; } = "";

    /// <summary>Times what must be reached before it is reported.</summary>
    public double threshold_discount { get; set; } = 1;

    /// <summary>The chance that it is reported.</summary>
    public double postback_rate { get; set; } = 1;

    /// <summary>Times its value.</summary>
    public double postback_para_discount { get; set; } = 1;
}

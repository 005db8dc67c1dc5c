using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Analytics;

/// <summary>Adds up what ads earn in a day and tells of each milestone once.</summary>
public sealed class RevenueManager : SingletonScript<RevenueManager>
{
    private const decimal LeastSum = 0.01m;

    private List<Milestone> pending = [];

    private sealed record Milestone([property: JsonProperty(Required = Required.Always)] string EventName, float Revenue);

    private static GlobalGameData Data => GlobalGameData.Instance;

    /// <summary>Called whenever the player comes to the game. A new day begins with nothing.</summary>
    public void CheckDay()
    {
        if (!TimeTools.IsToday(Data.upLoginTime))
            (Data.SumRevenue, Data.LogRevenueEsId) = (0, []);
        Data.upLoginTime = TimeTools.Now;
        InitRevenueEvents();
    }

    /// <summary>An ad has been paid.</summary>
    public void AddRevenu(decimal value)
    {
        Data.SumRevenue += value;
        for (int i = pending.Count - 1; i >= 0; i--) // the last ones first
            if (Data.SumRevenue >= (decimal)pending[i].Revenue)
            {
                MomentReports.TellAttribution(pending[i].EventName);
                Data.LogRevenueEsId = [.. Data.LogRevenueEsId, pending[i].EventName];
                pending.RemoveAt(i);
            }
        Data.SumAFAdRevenue += value;
        if (Data.SumAFAdRevenue < LeastSum)
            return;
        PlatformBridge.LogFirebaseEvent("sum_adrev", new() { ["value"] = StringTools.ToString(Data.SumAFAdRevenue), ["currency"] = "USD" });
        Data.SumAFAdRevenue = 0;
    }

    private void InitRevenueEvents() =>
        pending = PlatformBridge.getConfigList("Application.Revenue") is { Length: > 0 } text
            && RemoteText.TryParse("revenue", text, RecordJson.Read<List<Milestone>>, out var all)
            ? all.FindAll(static milestone => !Data.LogRevenueEsId.Contains(milestone.EventName))
            : [];
}

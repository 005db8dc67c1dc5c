using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>What the experiments say about the journey.</summary>
public sealed class JourneyNVManager : SingletonScript<JourneyNVManager>
{
    public bool JourneySwitch { get; private set; }

    public void RefreshNv() => JourneySwitch = NVDataManager.Instance.JourneySwitch();
}

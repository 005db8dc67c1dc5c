using Lumaret.Core;
using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>Turns groups of the tray.</summary>
public sealed class RotateBoosterData : BoosterDataBase
{
    public override BoosterType boosterType => BoosterType.Rotate;

    /// <summary>Whether the player may turn groups just now.</summary>
    [JsonIgnore]
    public bool IsClicked { get; set; }

    protected override void InitBoosterData(BoosterNvBase settings)
    {
        base.InitBoosterData(settings);
        GuidanceComplete = false;
    }
}

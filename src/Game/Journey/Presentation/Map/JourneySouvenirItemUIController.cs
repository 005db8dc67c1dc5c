using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;

namespace Lumaret.Journey.Presentation;

/// <summary>A place in the album, with a drawing that has been won or, in grey, one that can be.</summary>
public sealed class JourneySouvenirItemUIController : Component
{
    public required Button Button { get; set; }

    public required Image Icon { get; set; }

    /// <summary>Null where a table does not know the drawing.</summary>
    public static Sprite? GetIcon(DRJourneyMapSouvenir? souvenir, bool isObtained = true) =>
        souvenir == null ? null : Host.Current.Assets.Get<Sprite>($"map/drawing_{souvenir.IconSpriteIndex + 1}{(isObtained ? "" : ":faded")}");

    public void UpdateView(DRJourneyMapSouvenir souvenir, bool isObtained)
    {
        Object.Active = true;
        Icon.Sprite = GetIcon(souvenir, isObtained);
    }
}

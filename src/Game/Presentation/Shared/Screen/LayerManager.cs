/*
 * Only hands out scene objects and does nothing with them itself; each layer is a required
 * property, so code that creates this with an initializer must assign all of them, and a newly
 * added layer must be set there too.
 */
namespace Lumaret.Presentation.Shared;

/// <summary>The layers of the classic screen, for views that others place into it.</summary>
public sealed class LayerManager : SceneSingleton<LayerManager>
{
    public required SceneObject BackGroundLayer { get; set; }

    public required SceneObject ChessBoardLayer { get; set; }

    public required SceneObject BottomStage { get; set; }

    public required SceneObject BottomStageBg { get; set; }

    public required SceneObject TopUIPanel { get; set; }

    public required SceneObject EffectLayer { get; set; }

    public required SceneObject TipsLayer { get; set; }

    public required SceneObject BoosterLayer { get; set; }

    public required SceneObject GuidanceLayer { get; set; }

    public required SceneObject CollectionLayer { get; set; }
}

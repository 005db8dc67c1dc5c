using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The light on the board's edge. Each level has its own; one that has none leaves the last in place.</summary>
public sealed class Color2OutLineEffectMono : Component
{
    private readonly Dictionary<GameUILevel, BoardOutLineEffect> outlines = [];
    private BoardOutLineEffect? shown;
    private GameUILevel level = GameUILevelManager.FirstLevel;

    protected override void OnCreate() => Listen<GameUILevelChangeEvent>(OnLevelChange);

    protected override void OnStart()
    {
        foreach (var (each, info) in Color2ResourceManager.Instance.NewBoardOutlineEffectInfos)
        {
            string asset = AssetUtility.GetAbsolutePathPrefabAsset(info.AssetsPath);
            if (!GameEntry.Resource.Has(asset))
                continue; // told where the table was read
            var outline = GameEntry.Resource.Get<Template>(asset).Place(Object).Get<BoardOutLineEffect>();
            outline.Init(info);
            outline.Object.Active = false;
            outlines.Add(each, outline);
        }
        Show(); // the level may have been announced before there was anything to show
    }

    private void OnLevelChange(object? sender, GameUILevelChangeEvent happened)
    {
        level = happened.Level;
        Show();
    }

    private void Show()
    {
        if (!outlines.TryGetValue(level, out var outline) || outline == shown)
            return;
        shown?.FadeHide();
        outline.FadeShow();
        outline.Object.Reorder(0); // the one that goes lies above until it is gone
        shown = outline;
    }
}

/// <summary>One light of the board's edge.</summary>
public sealed class BoardOutLineEffect : EffectBase
{
    private const float FadeSeconds = 0.4f, HideSeconds = 1;

    private GameTimer? hiding;

    public required CanvasGroup CanvasGroup { get; set; }

    public void FadeShow()
    {
        hiding?.Cancel();
        if (!Object.Active)
            CanvasGroup.Alpha = 0;
        Object.Active = true;
        FadeTo(1);
    }

    public void FadeHide()
    {
        FadeTo(0);
        hiding = this.AttachTimer(HideSeconds, () => Object.Active = false);
    }

    private void FadeTo(float alpha)
    {
        Object.StopTweens();
        CanvasGroup.FadeTo(alpha, FadeSeconds);
    }
}

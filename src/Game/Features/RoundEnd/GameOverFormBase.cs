using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The end of a classic round, in whatever look. Each form moves in by itself.</summary>
public abstract class GameOverFormBase : UGuiForm
{
    /// <summary>The round that this showing is about.</summary>
    protected GameOverFormData FormData { get; private set; } = new(0, 0, 0, false);

    /// <summary>Whether the look of a new best score is shown. The very first round end has it, too.</summary>
    protected bool IsNewHigh => FormData.GameOverDialogCount == 0 || FormData.IsNewHigh;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        HasBaseFade = false;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        FormData = userData as GameOverFormData ?? FormData;
        if (IsNewHigh)
            MomentReports.Instance.best_roundover_page_show();
        else
            MomentReports.Instance.roundover_page_show();
        GameEntry.Event.Fire(this, GameOverFormShowEvent.Create());
        AppLovinMediationAdapter.Instance.HideBanner();
    }
}

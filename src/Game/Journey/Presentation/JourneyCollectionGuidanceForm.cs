using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;

namespace Lumaret.Journey.Presentation;

/// <param name="LevelType">What is collected.</param>
/// <param name="OnClose">Called once, when the player has seen it.</param>
public sealed record JourneyCollectionGuidanceFormData(string LevelType, int[,] Board, Action OnClose);

/// <summary>Explains a kind of goal when the player meets it for the first time. All is dark but the blocks that it is about.</summary>
public sealed class JourneyCollectionGuidanceForm : UGuiForm
{
    private Action? onClose;

    public required Button BgButton { get; set; }

    public required BoardDarkness Darkness { get; set; }

    public required Label TipsContentText { get; set; }

    /// <summary>The sentence for a kind of goal, or null when it needs none.</summary>
    public static string? TextOf(string levelType) => levelType switch
    {
        "tovrin" => "Eliminate once to collect the precious <color=red>diamonds</color>! ",
        "mailbox" => "Eliminate the <color=red>mailbox</color> to collect an <color=red>envelope</color> each time!",
        "apple" => "Eliminate the <color=red>apple crate</color> to collect an <color=red>apple</color> each time!",
        _ => null,
    };

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        BgButton.Clicked += () => Close();
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var data = userData as JourneyCollectionGuidanceFormData ?? throw new ArgumentException("There is nothing to explain.", nameof(userData));
        onClose = data.OnClose;
        TipsContentText.Text = TextOf(data.LevelType) ?? "";
        ulong cells = 0;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                if (data.Board[x, y] > BlockIds.LastColour && JBlockHelper.Instance.GetBlockSettingData(data.Board[x, y]) is { IsGoal: true })
                    cells |= BoardMask.Cell(x, y);
        Darkness.Show(JGameUIController.Required.Board, new BoardMask(cells));
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        var callback = onClose;
        onClose = null;
        if (!isShutdown)
            callback?.Invoke();
    }
}

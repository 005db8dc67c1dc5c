using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Foundation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Preview;

/// <summary>Shows what a player sees only now and then, at once.</summary>
internal static class Showing
{
    /// <summary>Lets the game begin in a look of the classic game.</summary>
    public static void StartWith(string look) => Engine.Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_style_id", $$"""{"colorui_style_id": {{FindLook(look).Id}}}""");

    public static void ChangeLook(string name)
    {
        if (FindLook(name) is var look && look != Look.Current)
            StyleManager.Instance.ChangeStyle(look);
    }

    private static Look FindLook(string name) => Look.All.FirstOrDefault(look => look.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new MistakeException($"There is no look {name}, only {string.Join(", ", Look.All.Select(static look => look.Name))}.");

    /// <param name="what">The tip, and for some a number: lines, points or the streak.</param>
    public static void Tip(string[] what)
    {
        var tips = TipsUIController.Instance ?? throw new MistakeException("Tips need the classic screen.");
        int number = what.Length > 1 ? (int)Script.Number(what[1]) : 3;
        int colour = what.Length > 2 ? (int)Script.Number(what[2]) : 3;
        switch (what[0])
        {
            case "score":
                tips.ShowScore(1, number, new Vector2(0, 50), 0);
                break;
            case "combo":
                GameUILevelManager.Instance.RefreshGameUILevel(number);
                tips.TryShowComboEffect(1, number, default);
                break;
            case "praise":
                tips.ShowScore(number, 40 * number, new Vector2(0, 50), 0); // comes with its points
                tips.ShowCompliment(number, new Vector2(0, -50), 0, colour, isPlaySound: true);
                break;
            case "best":
                tips.ShowNewBast(0);
                break;
            case "cleared":
                tips.ShowUnbelievable(0);
                break;
            case "full":
                tips.ShowNoPlaceLeft();
                break;
            default:
                throw new MistakeException($"There is no tip {what[0]}.");
        }
    }

    /// <summary>The player wins boosters that turn groups.</summary>
    public static void Win(int boosters) =>
        GameEntry.Event.Fire(null, BoosterGetEvent.Create(BoosterType.Rotate, BoosterGetFromType.CollectionSystem, boosters));

    /// <summary>The player clears a row with so many stars, which can fill the gift box.</summary>
    public static void Stars(int stars)
    {
        int[,] board = new int[BoardMask.Size, BoardMask.Size];
        for (int x = 0; x < stars; x++)
            board[x, 3] = BlockIds.Star;
        CollectionManager.Instance.CollectCollectibles(board, [LineId.Row(3)]);
        CollectionManager.Instance.TryToReward();
    }

    /// <param name="blocks">Colours from 1, or ids of a level's blocks, from the left; 0 is an empty cell.</param>
    public static void Row(int y, int[] blocks)
    {
        BaseGameData game = GameEntry.GameMode == GameMode.Journey
            ? GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().GetGameData()
            : GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData();
        for (int x = 0; x < BoardMask.Size; x++)
            game.GetChessBoard()[x, y] = blocks.ElementAtOrDefault(x);
        GameEntry.Event.Fire(null, ChessBlockInitEvent.Create(game.BasicData));
    }

    /// <param name="words">A page of the settings, the score and the best score of a round as in 9260/12480, or a text.</param>
    public static void Form(string id, string words)
    {
        if (!Enum.TryParse<UIFormId>(id, out var form))
            throw new MistakeException($"There is no form {id}, only {string.Join(", ", Enum.GetNames<UIFormId>())}.");
        HammerCoinManager.Instance.ClassicGameOver(); // for the round end that shows hammers
        GameEntry.UI.OpenUIForm(form, words.Split('/') switch
        {
            [var page] when Enum.TryParse<OnSettingClickPage>(page, out var settings) => new SettingFormData(settings),
            [var score, var best] when int.TryParse(score, CultureInfo.InvariantCulture, out int reached) && int.TryParse(best, CultureInfo.InvariantCulture, out int most) =>
                new GameOverFormData(most, reached, GameOverDialogCount: 1, IsNewHigh: reached >= most),
            _ => words,
        });
    }
}

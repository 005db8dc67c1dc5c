/*
 * Draws the first boards of a range of levels into one grid under the host's root. The public Show
 * picks the levels, works out the grid and gives each level a scaled place; the private Show fills
 * that place with title, field and either a score target or goals. Taking a picture is left to the
 * caller.
 */
using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Scenes;
using Lumaret.Engine.Templates;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;

namespace Lumaret.Preview;

/// <summary>Shows first boards of levels side by side, each above what it asks for.</summary>
internal static class LevelSheet
{
    private static readonly Vector2 Room = new(1060, 1460);

    /// <param name="range">"12" or "1-20".</param>
    public static void Show(Host host, string range)
    {
        // A lone number is both first and last end, so "12" means 12 to 12. A part that is no
        // number counts as 0, so "1-x" matches nothing and ends in the exception.
        int[] ends = [.. range.Split('-').Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0)];
        var levels = DrawnSeries.Names.SelectMany(DrawnSeries.Read).Where(level => level.Number >= ends[0] && level.Number <= ends[^1]).ToList();
        if (levels.Count == 0)
            throw new MistakeException($"There are no levels {range}.");
        // Columns to rows follow the root's shape, corrected for Room's. For 20 levels on a root
        // of 1080 by 1920 the square root is 3.9, so 4 columns and 5 rows.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(levels.Count * host.Root.Size.X / host.Root.Size.Y * Room.Y / Room.X)), rows = (levels.Count + columns - 1) / columns;
        float scale = Math.Min(host.Root.Size.X / columns / Room.X, host.Root.Size.Y / rows / Room.Y);
        foreach (var (i, level) in levels.Index())
        {
            var place = host.Root.AddChild(level.Name);
            place.Scale = new Vector2(scale);
            // Centres the grid on the root's origin, the first row on top: 4 columns lie at -1.5
            // to 1.5 rooms.
            place.Position = new Vector2(i % columns - (columns - 1) / 2f, (rows - 1) / 2f - i / columns) * Room * scale;
            Show(host, place, level);
        }
    }

    private static void Show(Host host, SceneObject place, DrawnLevel level)
    {
        var (title, field, goals) = (place.AddChild("title"), place.AddChild("field"), place.AddChild("goals"));
        title.Position = new Vector2(0, 665);
        title.Scale = new Vector2(1.3f);
        var label = title.Add<Label>();
        (label.Style, label.Text) = (host.Assets.Get<TextStyle>("headline"), $"{level.Number} {level.Name}");
        field.Position = new Vector2(0, 80);
        field.Add<Image>().Sprite = host.Assets.Get<Sprite>("board/field");
        int[,] board = level.Level.GetLevelInitBoard(host.Random);
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                if (board[x, y] != BlockIds.Empty)
                    host.Assets.Get<Template>($"entities/{JBlockHelper.Instance.GetBlockSettingData(board[x, y]).PrefabName}").Place(field).Get<BaseBlockMono>()
                        .EOnShow(BlockEntityData.Create(board[x, y], field, ChessBoardBlocks.BlockPosition(x, y), BlockLocationState.OnChess));
        goals.Position = new Vector2(0, -560);
        if (level.Level.GetLevelMode() == JLevelMode.Score)
        {
            var points = goals.Add<Label>();
            (points.Style, points.Text) = (host.Assets.Get<TextStyle>("headline"), $"{level.Level.GetLevelScoreTarget()} points");
            // A score level has no goals to collect, so the row below is skipped.
            return;
        }
        foreach (var (i, goal) in level.Level.GetCollectTargetSetting().Index())
        {
            var item = host.Assets.Get<Template>("journey/goal").Place(goals);
            // Keeps the row centred: three goals stand at -190, 0 and 190.
            item.Position = new Vector2(i * 190 - 95 * (level.Level.GetCollectTargetSetting().Count - 1), 0);
            item.Get<JCollectItemIndicator>().Init(goal);
        }
    }
}

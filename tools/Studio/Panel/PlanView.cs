/*
 * Plays a plan through from its starting board and draws one picture for each group. Show walks
 * along the steps that the template provides and carries the board from one to the next, so each
 * picture has the board as the groups before it have left it. Draw then builds the blocks of one
 * picture anew.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Presentation.Shared;

namespace Lumaret.Studio;

/// <summary>Draws a kept plan: for each group the board that it was to find, and its place there.</summary>
public sealed class PlanView : Component
{
    private KeptPlan? shown;

    public void Show(KeptPlan? plan)
    {
        // The panel calls this in each frame, and the blocks are rebuilt only for another plan.
        if (ReferenceEquals(plan, shown))
            return;
        shown = plan;
        var board = new BoardMask(plan?.Board ?? 0);
        foreach (var (turn, step) in Object.Children.Index())
        {
            // Steps beyond the plan's last group get null and are hidden, as are all of them
            // without a plan.
            var group = plan?.Groups.ElementAtOrDefault(turn);
            step.Active = group != null;
            // Stays 0 when the group has no cell or does not fit there, which the text below
            // reports as having no place.
            ulong cells = group is { Cell: var (x, y) } ? Shapes.Get(group.ShapeId).CellsAt(x, y) ?? 0 : 0;
            Draw(step.Find("field")!, board, cells);
            // Has to follow the drawing: the picture shows the group on the board before its lines
            // are cleared.
            board = board.Place(cells, out int lines);
            string outcome = cells == 0 ? "has no place" : lines == 0 ? "" : lines == 1 ? "clears 1 line" : $"clears {lines} lines";
            step.Find("text")!.Get<Label>().Text = $"{turn + 1}. Shape {group?.ShapeId}\n{outcome}";
        }
    }

    private void Draw(SceneObject field, BoardMask board, ulong group)
    {
        // A copy, since destroying a block can change the list that is being walked.
        foreach (var block in field.Children.ToArray())
            block.Destroy();
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
            {
                bool isPlaced = (group & BoardMask.Cell(x, y)) != 0;
                if (!isPlaced && !board[x, y])
                    continue;
                var block = field.AddChild("block");
                block.Position = ChessBoardBlocks.BlockPosition(x, y);
                block.Add<Image>().Sprite = Host.Assets.Get<Sprite>(isPlaced ? "blocks/block:green" : "blocks/block:gray");
            }
    }
}

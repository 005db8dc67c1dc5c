using Lumaret.Core;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Core;

internal static class GameDataExtensions
{
    /// <summary>Sets the board by a drawing, as <see cref="Boards.Draw"/> reads it, and the tray by shapes, 0 for an empty slot.</summary>
    public static void Set(this BaseGameData data, string board, params int[] tray)
    {
        Array.Copy(Boards.Draw(board), data.GetChessBoard(), BoardMask.Size * BoardMask.Size);
        for (int slot = 0; slot < tray.Length; slot++)
            data.GetBottomBlocks()[slot] = tray[slot] == 0 ? null : BlockGroupData.Create(slot, tray[slot], -1, -1, slot);
    }
}

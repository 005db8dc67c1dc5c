using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Generation;

/// <summary>Gives the three groups of a tray their colours: different ones, and others at the next offer.</summary>
public sealed class BlockColorManager : SingletonScript<BlockColorManager>, IRoundCompanion
{
    private readonly List<int> colors = [];

    /// <param name="colorCount">How many colours the style in use has.</param>
    public void Init(int colorCount)
    {
        colors.Clear();
        colors.AddRange(Enumerable.Range(0, colorCount));
    }

    void IRoundCompanion.OnEnterGame() => Init(Look.Current.BlockColorCount);

    public void GenNewBlockGroup() => ArrayTools.Shuffle(colors);

    /// <summary>The colour of a tray slot.</summary>
    public int GetColor(int index) => ArrayTools.GetValueSafe(colors, index);
}

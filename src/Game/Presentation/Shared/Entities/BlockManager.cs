using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The blocks' pictures by colour. Texture id 0 is the colour of cells with value 1.</summary>
public sealed class BlockManager : MonoSingleton<BlockManager>
{
    // The first five are dealt.
    private static readonly string[] Colours = ["blue", "purple", "red", "yellow", "green", "orange", "cyan", "gray", "black"];

    private Sprite[] blockSprites = [];
    private Look? look;

    /// <summary>The palette's name for a block's colour, for effects that take it.</summary>
    public static string ColourOf(int textureId) => Colours[IsColour(textureId) ? textureId : 0];

    public Sprite GetBlockSpriteById(int textureId)
    {
        if (IsColour(textureId))
            return Sprites[textureId];
        Logging.LogWarning($"There is no colour {textureId}");
        return Sprites[0];
    }

    /// <summary>One of the colours that groups of this look have.</summary>
    public int GetRandomBlockSpriteId() => Host.EffectRandom.Next(Look.Current.BlockColorCount);

    private Sprite[] Sprites
    {
        get
        {
            if (look != Look.Current)
            {
                look = Look.Current;
                blockSprites = [.. Colours.Select(colour => Host.Assets.Get<Sprite>($"{look.BlockDrawing}:{colour}"))];
            }
            return blockSprites;
        }
    }

    private static bool IsColour(int textureId) => textureId >= 0 && textureId < Colours.Length;
}

using Newtonsoft.Json;

namespace Lumaret.Core;

/// <summary>One block of a group: its place, counted from the group's origin, and what it puts on the board.</summary>
public sealed record BlockData
{
    public ChessPositionData PositionData { get; set; }

    /// <summary>See <see cref="BlockIds"/>.</summary>
    [JsonProperty("BlockType")]
    public int BlockId { get; set; }
}

/// <summary>A group that waits in the tray. It is saved with the game by the names of its members.</summary>
public class BlockGroupData
{
    /// <summary>The slot of the tray, 0 to 2.</summary>
    public int Index { get; set; }

    /// <summary>The shape's number, 1 to 42.</summary>
    public int ShapeId { get; set; }

    /// <summary>The row that the offer suggests for the origin, or -1.</summary>
    public int WeaponY { get; set; } = -1;

    public int WeaponX { get; set; } = -1;

    /// <summary>Whether it fits nowhere on the board.</summary>
    public bool IsGrey { get; set; }

    /// <summary>The colour, 0 to 8. The blocks of that colour have the id one above.</summary>
    public int TextureId { get; set; }

    /// <summary>The cells of the shape, the origin first. The list belongs to the catalogue: replace it, never change it.</summary>
    public IReadOnlyList<ChessPositionData> BlocksPosition { get; set; } = [];

    /// <summary>The lines that the shape touches, counted from its origin.</summary>
    public IReadOnlyList<int> CheckDestroyPosition { get; set; } = [];

    public List<BlockData> Blocks { get; set; } = [];

    /// <param name="shapeId">What the catalogue makes of it lies in the tray: weapons that find nothing offer shape 0.</param>
    /// <param name="weaponX">The column suggested for the origin, or -1.</param>
    public static BlockGroupData Create(int index, int shapeId, int weaponX, int weaponY, int textureId)
    {
        var group = new BlockGroupData { Index = index, ShapeId = Shapes.Get(shapeId).Id, WeaponX = weaponX, WeaponY = weaponY, TextureId = textureId };
        group.UpdateBlockData();
        return group;
    }

    /// <summary>Reads what <see cref="ToRecordString"/> has written. A field that is no number counts as 0.</summary>
    public static BlockGroupData CreateByRecordString(string data, int textureId)
    {
        int[] fields = [.. data.Split('&').Select(field => ParseTools.ParseInt(field, 0))];
        return Create(fields[0], fields[1], fields[2], fields[3], textureId);
    }

    public string ToRecordString() => $"{Index}&{ShapeId}&{WeaponX}&{WeaponY}";

    /// <summary>Makes the blocks that follow from the shape and the colour.</summary>
    public void UpdateBlockData()
    {
        TakeShape();
        Blocks = [.. BlocksPosition.Select(cell => new BlockData { PositionData = cell, BlockId = TextureId + 1 })];
    }

    /// <summary>Becomes another shape. The blocks stay what they are.</summary>
    /// <param name="places">The cell of the new shape for each block, in their present order.</param>
    public void ChangeShape(int shapeId, IReadOnlyList<ChessPositionData> places)
    {
        ShapeId = shapeId;
        TakeShape();
        foreach (var (block, place) in Blocks.Zip(places))
            block.PositionData = place;
        Blocks = [.. BlocksPosition.Select(cell => Blocks.First(block => block.PositionData == cell))];
    }

    /// <summary>A copy that later changes do not reach. It is not grey until it is judged.</summary>
    public BlockGroupData DeepCopy()
    {
        var copy = (BlockGroupData)MemberwiseClone();
        copy.IsGrey = false;
        copy.Blocks = [.. Blocks.Select(block => block with { })];
        return copy;
    }

    /// <summary>Completes a group that was loaded, and tells whether its blocks are those of its shape.</summary>
    /// <param name="hasBlock">Whether the game's table has a block.</param>
    internal bool Init(Func<int, bool> hasBlock)
    {
        TakeShape();
        return ShapeId is > 0 and <= Shapes.Count && Blocks is { } blocks && blocks.All(block => block is { BlockId: > BlockIds.Empty } && hasBlock(block.BlockId))
            && blocks.Select(block => block.PositionData).SequenceEqual(BlocksPosition);
    }

    private void TakeShape()
    {
        var shape = Shapes.Get(ShapeId);
        (BlocksPosition, CheckDestroyPosition) = (shape.BlocksPosition, shape.CheckDestroyRowCols);
    }
}

/// <summary>A group of the tutorial: it may lie on one cell only.</summary>
public sealed class MainGuidanceBlockGroupData : BlockGroupData
{
    public int FixPosX { get; set; }

    public int FixPosY { get; set; }

    /// <param name="color">What its blocks put on the board.</param>
    public static MainGuidanceBlockGroupData CreateGroupData(int index, int shapeId, int fixPosX, int fixPosY, int color)
    {
        var group = new MainGuidanceBlockGroupData { Index = index, ShapeId = shapeId, FixPosX = fixPosX, FixPosY = fixPosY, TextureId = color - 1 };
        group.UpdateBlockData();
        return group;
    }
}

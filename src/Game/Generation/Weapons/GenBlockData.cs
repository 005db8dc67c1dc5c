namespace Lumaret.Generation.Weapons;

/// <summary>A shape with its origin on a cell, as searches find it.</summary>
public readonly record struct GenBlockStruct(int Id, int X, int Y)
{
    /// <summary>What a search answers that has found nothing.</summary>
    public static readonly GenBlockStruct None = new(-1, -1, -1);

    public bool IsFound => Id != -1;
}

/// <summary>One shape of an offer. X and Y are the cell suggested for its origin, -1 when there is none.</summary>
public sealed class WeaponBlock
{
    public int Id { get; set; } = 1;

    public int X { get; set; }

    public int Y { get; set; }
}

/// <summary>The three shapes of an offer, by tray slot.</summary>
public sealed class GenBlockData
{
    public WeaponBlock[] WeaponBlocks { get; } = [new(), new(), new()];

    public int[] GetBlockIds() => [WeaponBlocks[0].Id, WeaponBlocks[1].Id, WeaponBlocks[2].Id];

    public void SetData(GenBlockData other)
    {
        for (int slot = 0; slot < WeaponBlocks.Length; slot++)
        {
            var block = other.WeaponBlocks[slot];
            SetData(slot, new GenBlockStruct(block.Id, block.X, block.Y));
        }
    }

    public void SetData(int slot, GenBlockStruct placement)
    {
        var block = WeaponBlocks[slot];
        (block.Id, block.X, block.Y) = (placement.Id, placement.X, placement.Y);
    }

    /// <summary>Offers a shape without suggesting a cell.</summary>
    public void SetData(int slot, int blockId) => SetData(slot, new GenBlockStruct(blockId, -1, -1));
}

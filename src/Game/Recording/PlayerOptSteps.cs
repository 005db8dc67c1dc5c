using System.Numerics;
using Lumaret.Core;
using Lumaret.Features;

namespace Lumaret.Recording;

/// <summary>What a step of a record is. The numbers that are missing were never written.</summary>
public enum OptEnum
{
    CreateBlockGroup = 0,
    PutBlock = 1,
    RotateBlock = 3,
    ClickRotateBtn = 5,
    Relive = 6,
    AddBoosterCount = 8,
    ShowForm = 9,
}

/// <summary>Something that has happened in a round. It never changes afterwards.</summary>
public abstract class PlayerOptReplayStepBase(OptEnum type)
{
    /// <summary>When it happened, in ms since 1970.</summary>
    public long TimeTaken { get; set; }

    public OptEnum OptType { get; } = type;
}

/// <summary>The tray holds new groups.</summary>
public sealed class PlayerOptCreateBlocksStep() : PlayerOptReplayStepBase(OptEnum.CreateBlockGroup)
{
    /// <summary>The weapon of a tray that nobody has dealt in this round: it was there when the record began.</summary>
    public const int NoWeapon = -1;

    public int WeaponID { get; set; }

    public bool Success { get; set; }

    /// <summary>The three slots with commas between them, as <see cref="BlockGroupData.ToRecordString"/> writes each; an empty slot is empty.</summary>
    public string BottomBlock { get; set; } = "";

    public int SegmentID { get; set; }

    /// <param name="textureId">The colour of a slot's group.</param>
    /// <exception cref="FormatException">This is no tray.</exception>
    public BlockGroupData?[] ReadTray(Func<int, int> textureId)
    {
        string[] slots = BottomBlock.Split(',');
        if (slots.Length != GameConfig.DepthCount)
            throw new FormatException($"\"{BottomBlock}\" is no tray.");
        return [.. slots.Select((text, slot) => text == "" ? null : ReadGroup(text, slot, textureId(slot)))];
    }

    private static BlockGroupData ReadGroup(string text, int slot, int textureId) =>
        // What would be written in another way has an unknown shape, or no numbers.
        text.Count('&') == 3 && BlockGroupData.CreateByRecordString(text, textureId) is var group && group.Index == slot && group.ToRecordString() == text ? group : throw new FormatException($"\"{text}\" is no group for slot {slot}.");
}

/// <summary>The player has dropped a group on the board.</summary>
public sealed class PlayerOptPutBlockStep() : PlayerOptReplayStepBase(OptEnum.PutBlock)
{
    public int BlockIndex { get; set; }

    /// <summary>Where the group was let go, from the tray's middle; see <see cref="DropPlace"/>.</summary>
    public float X { get; set; }

    public float Y { get; set; }

    public Vector2 GetPlace() => new(X, Y);
}

/// <summary>The player has turned a group of the tray by a quarter.</summary>
public sealed class PlayeroptRotateBlock() : PlayerOptReplayStepBase(OptEnum.RotateBlock)
{
    public int BlockIndex { get; set; }
}

/// <summary>The player has pressed the button that lets him turn groups.</summary>
public sealed class PlayerOptClickRotateBtn() : PlayerOptReplayStepBase(OptEnum.ClickRotateBtn);

/// <summary>The player has saved a stuck round. Another tray follows.</summary>
public sealed class PlayerOptRecordRelive() : PlayerOptReplayStepBase(OptEnum.Relive);

public sealed class PlayerOptAddBoosterStep() : PlayerOptReplayStepBase(OptEnum.AddBoosterCount)
{
    public BoosterType boosterType { get; set; }

    public int addCount { get; set; }
}

/// <summary>What the player has done with an offer that a video pays for.</summary>
public sealed class PlayeroptRvAction() : PlayerOptReplayStepBase(OptEnum.ShowForm)
{
    public OptRvType optRvType { get; set; } = OptRvType.None;

    public OptRvAction optRvAction { get; set; } = OptRvAction.None;
}

namespace Lumaret.Core;

/// <summary>What a cell of the board or a block of a group is. Everything above 0 takes its cell.</summary>
public enum BlockType
{
    Empty = 0,
    Red = 1,
    Yellow = 2,
    Green = 3,
    Blue = 4,
    Orange = 5,
    Purple = 6,
    Cyan = 7,
    Black = 8,
    Gray = 9,

    /// <summary>From here on a block carries something to collect.</summary>
    CollectionFlag = 100,

    /// <summary>The star of the classic game.</summary>
    UFO = 101,

    JourneyCollectionFlag = 200,
    JourneyCollectionOne = 201,
    JourneyCollectionTwo = 202,
    JourneyCollectionThree = 203,
    JourneyCollectionFour = 204,
    JourneyCollectionFive = 205,
}

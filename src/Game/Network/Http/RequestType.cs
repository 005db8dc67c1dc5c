namespace Lumaret.Network;

/// <summary>What an answer is made into. Numbers above the last one are commands, whose answers are commands, too.</summary>
public enum RequestType : ushort
{
    /// <summary>The name of the file that was written.</summary>
    REQUEST_DEFAULT = 0,

    /// <summary>A picture.</summary>
    REQUEST_PICTURE = 3,

    REQUEST_TEXT = 4,

    /// <summary>The file, open for reading. Who asks for it closes it.</summary>
    REQUEST_FILE = 5,

    /// <summary>A <see cref="ZVAssetBundle"/>.</summary>
    REQUEST_Bundle = 6,

    /// <summary>Commands.</summary>
    REQUEST_ProtoBuf = 7,

    REQUEST_Binary = 8,

    REQUEST_CUSTOM_BASELINE = 10000,
}

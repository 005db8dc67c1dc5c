using System.Numerics;

namespace Lumaret.Foundation;

/// <summary>Measures that all modes and looks share, in units of the design, and a few values of the running game.</summary>
public static class GameConfig
{
    /// <summary>Cells on each side of the board.</summary>
    public const int chessRank = 8;

    /// <summary>Groups in the tray.</summary>
    public const int DepthCount = 3;

    /// <summary>The size of a group in the tray beside that on the board.</summary>
    public const float GroupInitScale = 0.5f;

    /// <summary>Where a press takes a group of the tray, before the group is scaled.</summary>
    public static readonly Vector2 GroupClickSize = new(650, 670);

    /// <summary>Whether ads treat a player marked as invalid traffic differently.</summary>
    public static bool blackListSwitch { get => Now.BlackListSwitch; set => Now.BlackListSwitch = value; }

    /// <summary>Whether this is the first run of a new day, until the game comes to the foreground again.</summary>
    public static bool FirsetOpenApp { get => Now.FirstOpenApp; set => Now.FirstOpenApp = value; }

    public static string BannerLocation { get => Now.BannerLocation; set => Now.BannerLocation = value; }

    private static Values Now => Host.Current.Single<Values>();

    private sealed class Values
    {
        public bool BlackListSwitch, FirstOpenApp;
        public string BannerLocation = "";
    }
}

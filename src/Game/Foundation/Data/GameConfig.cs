using System.Numerics;

namespace Lumaret.Foundation;

/// <summary>
/// Measures that both game modes share, in units of the design. The style in use changes some of them while the game starts,
/// so read them when you need them.
/// </summary>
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

    public static int BlockWidth { get => Now.BlockWidth; set => Now.BlockWidth = value; }

    public static int BlockHeight { get => Now.BlockHeight; set => Now.BlockHeight = value; }

    /// <summary>The tray's width, which its groups share.</summary>
    public static int BottomWidth { get => Now.BottomWidth; set => Now.BottomWidth = value; }

    /// <summary>Whether ads treat a player marked as invalid traffic differently.</summary>
    public static bool blackListSwitch { get => Now.BlackListSwitch; set => Now.BlackListSwitch = value; }

    /// <summary>Whether this is the first run of a new day, until the game comes to the foreground again.</summary>
    public static bool FirsetOpenApp { get => Now.FirstOpenApp; set => Now.FirstOpenApp = value; }

    public static string BannerLocation { get => Now.BannerLocation; set => Now.BannerLocation = value; }

    private static Values Now => Host.Current.Single<Values>();

    private sealed class Values
    {
        public int BlockWidth = 115, BlockHeight = 115, BottomWidth = 934;
        public bool BlackListSwitch, FirstOpenApp;
        public string BannerLocation = "";
    }
}

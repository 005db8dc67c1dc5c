/*
 * Maps each known game mode to a fixed lower-case name, and every other value to "None".
 */
using Lumaret.Platform;

namespace Lumaret.Core;

public static class GameDefault
{
    /// <summary>The mode's name in reports.</summary>
    public static string GetGameModeName(GameMode gameMode) => gameMode switch
    {
        GameMode.Common => "classic",
        GameMode.Journey => "journey",
        GameMode.Editor => "editor",
        _ => "None",
    };
}

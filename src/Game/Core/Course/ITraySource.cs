namespace Lumaret.Core;

/// <summary>Where the trays of a game come from: offers, a record, somebody's wish.</summary>
public interface ITraySource
{
    /// <summary>A new round's numbers stand, and board and tray are empty. A round may begin with some blocks or groups.</summary>
    void RoundBegins();

    /// <summary>Three groups for an empty tray, in the order of its slots.</summary>
    IReadOnlyList<BlockGroupData> Deal();

    /// <summary>The round is over or was given up. Its numbers still stand.</summary>
    void RoundOver();
}

/// <summary>Chooses who deals in a game: its own trays, or others that may still ask them.</summary>
public delegate ITraySource TrayChoice(BaseGameData game, ITraySource own);

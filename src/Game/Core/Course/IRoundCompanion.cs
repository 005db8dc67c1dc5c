namespace Lumaret.Core;

/// <summary>
/// Goes along with the rounds of a game: stars, boosters, reports, whatever is no business of the turn itself. The hooks
/// stand in the order in which a round comes to them, and each is called within its step. What they save there is written
/// together with the turn: a game that is killed has kept both or neither.
/// </summary>
public interface IRoundCompanion
{
    /// <summary>The player has come to the game. No round runs yet.</summary>
    void OnEnterGame() { }

    /// <summary>A new round presents itself.</summary>
    void OnNewRound() { }

    /// <summary>A round can be played from now on.</summary>
    /// <param name="isNew">False for a saved one that is taken up again.</param>
    void OnRoundStart(bool isNew) { }

    /// <summary>The player gives up a round with points. Board and numbers are still his.</summary>
    void OnReplay() { }

    void BeforePut() { }

    /// <summary>The group lies on the board. Its lines are still there.</summary>
    void OnPut(BlockGroupPutEvent put) { }

    void BeforeClearLines(IReadOnlyList<int> lines) { }

    void AfterClearLines(IReadOnlyList<int> lines) { }

    /// <param name="points">What a placement has brought in all. The bonus for an empty board is not in it.</param>
    void OnScored(int points) { }

    /// <summary>The group has left the tray.</summary>
    void OnGroupRemoved() { }

    /// <summary>The tray is used up; a new one is about to be dealt.</summary>
    void BeforeTray() { }

    /// <summary>Three groups lie in the tray and are not shown yet. Their blocks may still be changed.</summary>
    void OnTrayDealt(IReadOnlyList<BlockGroupData> tray) { }

    /// <summary>The tray stands, be it new or not, and is about to be judged.</summary>
    void OnTrayStands() { }

    /// <summary>Something fits: it is the player's turn.</summary>
    void OnIdle() { }

    /// <summary>Nothing fits. Who says true keeps the round from ending and answers for what comes of it.</summary>
    bool KeepsAlive(GameRound round) => false;

    /// <summary>The player has saved a stuck round, which now gets another tray.</summary>
    void OnRevived() { }

    /// <summary>The round is over. Its numbers, board and tray still stand.</summary>
    void OnRoundOver(bool isWon) { }

    /// <summary>The player has seen the end of the round, and what comes next would open.</summary>
    /// <param name="goOn">Opens it. Who shows something first calls it afterwards; more than one call does no harm.</param>
    /// <returns>Whether something is shown first.</returns>
    bool ShowsInBetween(Action goOn) => false;

    /// <summary>The player goes elsewhere. A saved round waits for him.</summary>
    void OnLeaveGame() { }
}

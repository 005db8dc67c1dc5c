namespace Lumaret.Generation;

/// <summary>Hears how offers come about. They do not depend on it.</summary>
public interface IOfferReporter
{
    /// <summary>Before an offer: the player is done with the one before.</summary>
    /// <param name="isSecondChance">Whether the player has got help against the end of the round.</param>
    void ReportCurWeaponSituation(bool isSecondChance);

    /// <summary>A segment that chooses by itself makes an offer.</summary>
    void RecodeChapterEnter(int chapterId, int score, int genBlockCount);

    /// <summary>A segment has begun one of its states.</summary>
    void RecodeStateEnter(int chapterId, int stateId);

    /// <summary>A segment leaves one of its states.</summary>
    /// <param name="pickerCount">How often each of the state's pickers has chosen.</param>
    void ReportStateLeave(int chapterId, int stateId, IReadOnlyDictionary<int, int> pickerCount);

    /// <param name="weaponId">The weapon that was due, whichever has served.</param>
    void OnWeaponTrigger(int weaponId, bool isSuccess);

    /// <summary>After an offer.</summary>
    void RecodeWeaponResult(BlockGeneratorResultData result, bool isSecondChance);
}

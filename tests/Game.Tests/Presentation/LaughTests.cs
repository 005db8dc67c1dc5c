/*
 * Counts how often the character laughs in a classic or a journey game while a setting for one of
 * the two modes is in force. In its own mode the setting gives two laughs, one for each of its two
 * reasons; in the other mode it gives none.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Tests.Core;
using Lumaret.Tests.Journey;

namespace Lumaret.Tests.Presentation;

public class LaughTests
{
    [Theory]
    [InlineData("laugh_in_classic", GameMode.Common, 2)]
    [InlineData("laugh_in_classic", GameMode.Journey, 0)]
    [InlineData("laugh_in_journey", GameMode.Journey, 2)]
    [InlineData("laugh_in_journey", GameMode.Common, 0)]
    public void The_character_laughs_when_the_last_group_fits_again_and_when_a_weapons_tray_is_played(string setting, GameMode mode, int expected)
    {
        using HeadlessGame game = mode == GameMode.Journey ? new JourneyGame("score", "0,100") : new ClassicGame();
        Host.Current.Single<RemoteConfiguration>().Set(
            NavrelTopic.CHARACTER_STRATEGY_TOPIC, "laugh", $$"""{"{{setting}}": {"weapon_id": [400], "last_block_grey_to_white": true} }""");
        Host.Current.Single<SettingRefresh>().ReadForNextRound();
        int laughs = 0;
        game.On<ManLaughEvent>(_ => laughs++);

        game.Set("#######./######.#/#####.##/####.###/###.####/##.#####/..######/#######.", 1, 9, 0);
        game.Drop(0, 7, 0); // clears the lowest row, where there is room for the square now
        // Weapon 400 is the one that the setting lists. It is entered before the second drop
        // because the third slot is empty, so that drop finishes the tray. Just one of the two
        // patterns matches, depending on the game.
        if (game is ClassicGame { Data.DramaData: var drama })
            (drama.WeaponId, drama.WeaponSuccess) = (400, true);
        if (game is JourneyGame { Data.JStrategyData: var offers })
            (offers.CurWeaponId, offers.CurWeaponSuccess) = (400, true);
        game.Drop(1, 0, 1);
        game.Run(1);
        Assert.Equal(expected, laughs);
    }
}

/*
 * Checks which weapon is handed the offer, as the offer's Logs tell. The choice depends on the
 * complexity set before the call and on what the armoury remembers of earlier calls, so the steps
 * of a case must run in order on one armoury.
 */
namespace Lumaret.Tests.Generation.Weapons;

/// <summary>The weapons that let others make the offer.</summary>
public class WaveWeaponTests
{
    [Theory]
    [InlineData(900, "300 -1201; 500 -400; 300 -400; 150 -1201")]
    [InlineData(901, "351 -405; 200 -405; 174 -0")]
    [InlineData(902, "120 -0,-4071; 400 -990; 200 -405,-4071; 120 -405,-4071; 99 -0,-400; 99 -0,-400")]
    [InlineData(9341, "50 (0),(1); 50.01 (0),(4071); 150.01 (405),(4071)")]
    [InlineData(9342, "300 (405),(1205); 300.01 (1)")]
    [InlineData(9343, "0 (93); 400 (93)")]
    public void The_weapon_that_serves_follows_the_boards_complexity(int weapon, string steps)
    {
        // Where a step allows several logs, chance picks among them, so ten seeds are tried.
        for (int seed = 0; seed < 10; seed++)
        {
            using var armoury = new Armoury(seed);
            foreach (string step in steps.Split("; "))
            {
                // Weapon 900 shows the memory: complexity 300 gives -1201 at first, but -400 once
                // 500 has been reached, until 150 turns it back.
                string[] words = step.Split(' ');
                armoury.SetComplexity(float.Parse(words[0]));
                Assert.Contains(armoury.Use(weapon).Logs, words[1].Split(','));
            }
        }
    }

    [Fact]
    public void A_wave_turns_when_its_puzzles_have_been_offered_and_begins_anew_on_a_smooth_board()
    {
        using var armoury = new Armoury();
        int[,] board = Boards.Draw("##.#.###/########/.#######/.#######/#######./########/########/##.##.##");
        int puzzles = 0;
        for (int i = 0; i < 100 && puzzles < 3; i++)
        {
            armoury.SetBoard(board);
            armoury.SetComplexity(400);
            var offer = armoury.Use(9342);
            Assert.Equal("(990)", offer.Logs);
            // Weapon 990 serves each of these calls, but only successful puzzles count towards the
            // three that turn the wave.
            puzzles += offer.IsSuccess ? 1 : 0;
        }
        Assert.Equal(3, puzzles);
        Assert.Contains(armoury.Use(9342).Logs, (string[])["(405)", "(400)"]);
        armoury.SetComplexity(150);
        Assert.Contains(armoury.Use(9342).Logs, (string[])["(405)", "(1205)"]);
        armoury.SetComplexity(400);
        Assert.Equal("(990)", armoury.Use(9342).Logs);
    }
}

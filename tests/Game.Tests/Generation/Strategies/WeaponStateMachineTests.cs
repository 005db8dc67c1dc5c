/*
 * Checks which weapon id a segment hands out as complexity, successes and rounds change. Offer
 * writes a complexity into the data object that the comparators received once in the constructor,
 * then asks the state machine for an id. The state machine remembers its state between calls, so
 * the order of calls inside a test is part of what is tested. Offers hides the chance in a choice
 * by drawing 40 times per complexity and keeping the distinct ids in order.
 */
using Lumaret.Generation;

namespace Lumaret.Tests.Generation.Strategies;

public sealed class WeaponStateMachineTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Seed = 1 });
    private readonly LumaretStrategyData data = new();
    private readonly StrategyStateWeaponComponent segments = new();

    public WeaponStateMachineTests()
    {
        var comparators = new ComparatorComponent();
        comparators.Init(new LumaretConditionHelper());
        comparators.UpdateData(data);
        segments.Init(comparators);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_segment_changes_its_state_before_it_chooses()
    {
        // The draws for 40 and for 0 go into one set, so the expected ids are the union over both
        // complexities.
        Assert.Equal([0, 1], Offers(102001, 40, 0));
        Assert.Equal([400, 405, 4071], Offers(102001, 250, 150)); // 150 is not yet tidy enough to go back
        Assert.Equal([1, 400], Offers(102001, 100));
    }

    [Fact]
    public void Successes_of_a_picker_lead_on_and_are_forgotten_with_the_state()
    {
        // The second visit expects the same as the first and would fail if the earlier successes
        // still counted.
        for (int visit = 0; visit < 2; visit++)
        {
            for (int success = 0; success < 3; success++)
            {
                Assert.Equal(990, Offer(100002, 400));
                segments.WeaponSuccess(100002);
                segments.WeaponSuccess(102002); // another segment's offer
            }
            Assert.Equal([400, 405], Offers(100002, 400));
            // One call at 150 leaves the state, so the next visit at 400 enters it anew.
            Offer(100002, 150);
        }
    }

    [Fact]
    public void A_missing_count_is_none_which_can_already_be_enough() => Assert.Equal(93, Offer(100003, 0));

    [Fact]
    public void Without_a_fitting_picker_the_random_weapon_serves() => Assert.Equal(0, Offer(102001, -150));

    [Fact]
    public void An_unknown_segment_has_no_weapon_once_then_the_one_before_goes_on()
    {
        Offer(100003, 0);
        // The elements are evaluated from left to right: the first call gives -1, the second 93,
        // which is what 100003 offered.
        Assert.Equal([-1, 93], [Offer(123456, 0), Offer(123456, 0)]);
        segments.RoundOver();
        Assert.Equal([-1, -1], [Offer(123456, 0), Offer(123456, 0)]);
    }

    [Fact]
    public void Another_segment_or_round_begins_with_the_first_state()
    {
        Offer(102001, 250);
        Offer(102004, 150);
        // Coming straight from 250, the same 150 would still offer 400, 405 and 4071.
        Assert.Equal([1, 400], Offers(102001, 150));
        Offer(102001, 250);
        segments.RoundOver();
        Assert.Equal([1, 400], Offers(102001, 150));
    }

    /// <summary>The weapons that serve on boards of these complexities, one after the other.</summary>
    private int[] Offers(int segment, params float[] complexities) =>
        [.. complexities.SelectMany(c => Enumerable.Range(0, 40).Select(_ => Offer(segment, c))).Distinct().Order()];

    private int Offer(int segment, float complexity)
    {
        data.LumaretConditionData.CurComplexity = complexity;
        return segments.GetWeaponId(segment);
    }
}

/*
 * Checks the helpers for text, numbers, JSON trees, random choice and timed counting. Tests of
 * pure functions call them directly, while those that need random numbers, the log or time create
 * a host first. Random results are judged by counts over thousands of draws, and timed ones by
 * stepping the host with chosen intervals.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Lumaret.Tests.Foundation;

public class ToolTests
{
    [Fact]
    public void Numbers_are_written_and_read_alike_on_every_system()
    {
        using var host = TestHost.Create();
        // The invariant culture is read-only, so a clone is changed. With these signs a
        // culture-dependent call would write -2.5 as "~2,5".
        var german = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        (german.NumberFormat.NumberDecimalSeparator, german.NumberFormat.NumberGroupSeparator, german.NumberFormat.NegativeSign) = (",", ".", "~");
        CultureInfo.CurrentCulture = german; // put back when the host ends

        Assert.Equal("0.1 -2.5 100 1.5", $"{StringTools.ToString(0.1f)} {StringTools.ToString(-2.5)} {StringTools.ToString(100f)} {StringTools.ToString(1.5m)}");
        Assert.Equal("0.5|-1", StringTools.NumArrToString<float>([0.5f, -1], '|'));
        Assert.Equal("1,234,567", MathTools.ThousandSeparator(1234567));
        Assert.Equal("[1.5,-2]", RecordJson.Write(new object[] { 1.5f, -2 }));
        Assert.Equal(1.5f, RecordJson.Read<float>("1.5"));
        // Blanks around a number are accepted, but "7a" gives the fallback 3 and not its leading
        // 7.
        Assert.Equal((-7, 3), (ParseTools.ParseInt(" -7 ", 3), ParseTools.ParseInt("7a", 3)));
        var tree = LitJsonTool.ToObject("""{"f":0.5,"n":-3,"list":[0.25,2]}""");
        Assert.Equal((0.5f, -3, "0.5"), (LitJsonTool.GetFloatValue(tree, "f", 0), LitJsonTool.GetIntValue(tree, "n", 0), LitJsonTool.GetStringValue(tree, "f", "")));
        Assert.Equal([0.25f, 2], LitJsonTool.GetFloatArrayValue(tree, "list"));
        Assert.Equal("0.1", ParseTools.GetConfigString("""{"x":0.1}""", "x", ""));
        // The empty piece and "x" are dropped rather than turned into zeros.
        Assert.Equal([1, -2, 3], ArrayTools.SplitStringToIntArray("1,-2,,x,3", ','));
    }

    [Fact]
    public void A_json_tree_keeps_its_order_and_tells_kinds_apart()
    {
        var tree = JsonTree.Parse("""{"z":5,"a":5.0,"long":5000000000,"text":"2026-01-01T00:00:00","flag":true,"none":null,"list":[1,"2",2.5,"x"],"inner":{"k":1}}""");
        Assert.Equal(["z", "a", "long", "text", "flag", "none", "list", "inner"], tree.Keys);
        // 5 and 5.0 are of different kinds, and 5000000000 is a Long because it exceeds the
        // largest int, 2147483647.
        Assert.Equal([JsonKind.Int, JsonKind.Real, JsonKind.Long, JsonKind.Text, JsonKind.Bool, JsonKind.Null, JsonKind.Array, JsonKind.Object], tree.Values.Select(v => v.Kind));
        Assert.Equal("2026-01-01T00:00:00", tree["text"]!.Text);
        // The indexer gives null for a JSON null, although the key is listed and its value has the
        // kind Null.
        Assert.Null(tree["none"]);
        Assert.Equal("""[1,"2",2.5,"x"]""", LitJsonTool.GetStringValue(tree, "list", ""));
        // Elements that do not fit are left out, so four of them give two numbers.
        Assert.Equal([1, 2], LitJsonTool.GetIntArrayValue(tree, "list"));
        Assert.Equal([9], LitJsonTool.GetIntArrayValue(tree, "z", [9])); // no list: nothing changes
        // A plain number is not handed out as a subtree; the object "inner" below is.
        Assert.Null(LitJsonTool.GetJsonDataValue(tree, "z"));
        Assert.Equal(1, LitJsonTool.GetIntValue(LitJsonTool.GetJsonDataValue(tree, "inner"), "k", 0));
        // A null tree gives the default, so lookups can be chained without a check between them.
        Assert.Equal(4, LitJsonTool.GetIntValue(null, "k", 4));
    }

    /// <summary>Else half a file of levels would be a short one.</summary>
    [Fact]
    public void Only_a_whole_text_makes_a_json_tree()
    {
        const string Text = """{"levels": [1, {"goal": "a"}, [2.5, true]], "last": null}""";
        // Comments around the text are allowed; the count of 2 is that of the keys levels and
        // last.
        Assert.Equal(2, JsonTree.Parse($"/* why */ {Text} // so").Count);
        // Tries every shorter beginning, from the empty text up to the one that lacks just the
        // final brace.
        for (int length = 0; length < Text.Length; length++)
            Assert.ThrowsAny<JsonException>(() => JsonTree.Parse(Text[..length]));
        Assert.ThrowsAny<JsonException>(() => JsonTree.Parse(Text + "}"));
    }

    [Fact]
    public void A_bad_text_from_outside_keeps_what_was_read_last()
    {
        using var host = TestHost.Create();
        // The last argument is the built-in text, used until a refresh succeeds.
        var weights = new RemoteSettings<List<int>>("weights", text => LitJsonTool.GetIntArrayValue(LitJsonTool.ToObject(text), "w"), """{"w":[1]}""");
        Assert.Equal([1], weights.Value);
        Assert.True(weights.Refresh("""{"w":[3]}"""));
        // Cut off, empty, absent, and followed by something extra: each is refused with one line
        // in the log, and the value stays [3] rather than going back to [1].
        foreach (string? bad in new[] { "{", "", null, "[]x" })
            Assert.False(weights.Refresh(bad));
        Assert.Equal([3], weights.Value);
        Assert.Equal(4, host.Single<DebugLog>().Lines.Length);
    }

    [Fact]
    public void Weights_decide_what_is_drawn()
    {
        using var host = TestHost.Create();
        foreach (Func<int> draw in new Func<int>[] { () => MathTools.RandomOneIndex([1, 0, 2]), () => MathTools.RandomOneIndex([0.25f, 0, 0.5f]) })
        {
            int[] drawn = new int[3];
            for (int i = 0; i < 3000; i++)
                drawn[draw()]++;
            Assert.Equal(0, drawn[1]);
            // Weights 1 and 2 give the last index two thirds of 3000, so 2000; the margin of 150
            // is more than five standard deviations of about 26.
            Assert.InRange(drawn[2], 1850, 2150);
        }
        // With all weights zero the first index is returned.
        Assert.Equal(0, MathTools.RandomOneIndex([0, 0]));
        // The weight function receives the index, so "a" weighs 0 and "b" weighs 1.
        Assert.Equal("b", ArrayTools.RandomChoice(["a", "b"], i => i));
        Assert.Equal("none", ArrayTools.RandomChoice([], _ => throw new InvalidOperationException(), "none"));
        // With a condition the result is an index, or -1 if nothing fits; below, the value 3 is
        // found at index 2.
        Assert.Equal(-1, MathTools.SelectRandomElement([1, 2, 3], n => n > 3));
        Assert.Equal(2, MathTools.SelectRandomElement([1, 2, 3], n => n == 3));
    }

    [Fact]
    public void Every_element_of_a_sequence_is_as_likely_to_be_chosen()
    {
        using var host = TestHost.Create();
        // Where yields a sequence without a length or an indexer, so the choice cannot rely on
        // either.
        var chosen = Enumerable.Range(0, 3000).CountBy(_ => MathTools.SelectRandomElement("abc".Where(char.IsLetter))).ToList();
        Assert.Equal(3, chosen.Count);
        Assert.All(chosen, letter => Assert.InRange(letter.Value, 850, 1150));
        Assert.Null(MathTools.SelectRandomElement(Enumerable.Empty<string>()));
    }

    [Fact]
    public void Every_order_of_a_shuffle_is_as_likely()
    {
        using var host = TestHost.Create();
        var orders = new Dictionary<string, int>();
        for (int i = 0; i < 6000; i++)
        {
            // A fresh list in each round, as Shuffle changes it in place.
            int[] list = [1, 2, 3];
            ArrayTools.Shuffle(list);
            ArrayTools.DicAddCounter(orders, string.Concat(list));
        }
        Assert.Equal(6, orders.Count);
        Assert.All(orders.Values, count => Assert.InRange(count, 850, 1150));
    }

    [Fact]
    public void Values_are_split_rounded_and_clamped()
    {
        // The remainder goes to the first shares: 10 / 3 is 3 with 1 left, so the first becomes 4.
        Assert.Equal([4, 3, 3], MathTools.DistributeValue(10, 3));
        Assert.Equal([1, 1, 0], MathTools.DistributeValue(2, 3));
        // 1 / 8 is 0.125 and comes out as 0.12, not 0.13; a division by zero gives 0.
        Assert.Equal((0.12, 0), (MathTools.DivisionRound2(1, 8), MathTools.DivisionRound2(5, 0)));
        // An index outside the list is moved to the nearest end, and a null list gives the type's
        // default.
        Assert.Equal((1, 3, 0), (ArrayTools.GetValueSafe([1, 2, 3], -2), ArrayTools.GetValueSafe([1, 2, 3], 7), ArrayTools.GetValueSafe<int>(null, 0)));
        Assert.Equal("1,2", StringTools.NumArrToString([1, 2], ','));
        // Of the 502 numbers the last, 501, is not written: long lists stop after 500 and end with
        // the separator.
        Assert.EndsWith(",500,", StringTools.NumArrToString(Enumerable.Range(0, 502).ToList(), ','));
    }

    [Fact]
    public void A_count_runs_at_constant_speed_to_its_end()
    {
        using var host = TestHost.Create();
        var shown = new List<long>();
        // Adds 100 per second: 125 after 0.25 s, 150 after 0.5 s, and at 1.1 s the end value
        // instead of 210. The end is negated to tell it from a step.
        MathTools.ConstantSpeedIncrease(100, 200, 1, shown.Add, end => shown.Add(-end));
        MathTools.ConstantSpeedIncrease(0, 10, 1, null, _ => shown.Add(0)).Cancel();
        host.Step(0.25f);
        host.Step(0.25f);
        host.Step(0.6f);
        Assert.Equal([125, 150, 200, -200], shown);

        var filled = new List<float>();
        MathTools.ConstantSpeedIncrease(0.5f, 1, 1, filled.Add, filled.Add);
        host.Step(0.5f);
        host.Step(0.5f);
        Assert.Equal([0.75f, 1, 1], filled);
    }

    /// <summary>
    /// A first delay of 0 runs the action inside Register, while second is still 0. A count of -1
    /// never runs out; it stops at three only because the loop ends after five seconds.
    /// </summary>
    [Theory]
    [InlineData(0, 3, "1@0 2@1 3@2")]
    [InlineData(2, 2, "1@2 2@3")]
    [InlineData(1, 1, "1@1")]
    [InlineData(0, 0, "")]
    [InlineData(3, -1, "1@3 2@4 3@5")]
    public void A_repeated_action_runs_as_often_as_asked(float firstAfter, int times, string expected)
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        int second = 0;
        TimerExtensions.Register(firstAfter, times, interval: 1, count => heard.Add($"{count}@{second}"));
        for (second = 1; second <= 5; second++)
            host.Step(1);
        Assert.Equal(expected, string.Join(' ', heard));
    }
}

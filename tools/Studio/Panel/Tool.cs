using System.Text.RegularExpressions;

namespace Lumaret.Studio;

/// <summary>Something on a page of the panel that a developer can use.</summary>
/// <param name="name">In one word, which scripts call it by: "EndRound". The panel shows "End round".</param>
public abstract partial class Tool(string name)
{
    public string Name => name;

    public string Caption { get; } = WordBegin().Replace(name, static word => " " + word.Value.ToLowerInvariant());

    [GeneratedRegex("(?<=[a-z])[A-Z0-9]")]
    private static partial Regex WordBegin();
}

/// <param name="isOn">For one that switches something: whether that is on.</param>
public sealed class ToolButton(string name, Action click, Func<bool>? isOn = null) : Tool(name)
{
    public ToolButton(Action method) : this(method.Method.Name, method)
    {
    }

    public bool IsOn => isOn?.Invoke() == true;

    public void Click() => click();
}

/// <param name="choices">The numbers in their order; it begins with <paramref name="value"/>.</param>
/// <param name="changed">Called when the developer has chosen another.</param>
public sealed class ToolNumber(string name, IReadOnlyList<int> choices, int value, Action<int>? changed = null) : Tool(name)
{
    public ToolNumber(string name, int least, int most, int value, Action<int>? changed = null)
        : this(name, [.. Enumerable.Range(least, most - least + 1)], value, changed)
    {
    }

    public int Value { get; private set; } = value;

    /// <summary>Shows a number without telling anybody.</summary>
    public void Show(int number) => Value = number;

    /// <summary>Takes the nearest number that can be chosen.</summary>
    public void Choose(int number)
    {
        Value = choices.MinBy(choice => Math.Abs((long)choice - number));
        changed?.Invoke(Value);
    }

    /// <summary>Goes on in the list, until its end.</summary>
    public void Move(int steps)
    {
        int place = 0;
        while (place < choices.Count - 1 && choices[place] < Value)
            place++;
        Choose(choices[Math.Clamp(place + steps, 0, choices.Count - 1)]);
    }
}

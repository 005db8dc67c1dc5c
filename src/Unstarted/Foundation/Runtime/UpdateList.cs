namespace Lumaret.Foundation.Runtime;

/// <summary>Steps that are called again until one says it is done. Their order is not kept.</summary>
public sealed class UpdateList
{
    private readonly List<Func<bool>> steps = [];

    public int Count => steps.Count;

    /// <param name="step">Answers whether it wants to be called again.</param>
    public void Add(Func<bool> step) => steps.Add(step);

    public void Update()
    {
        for (int i = 0; i < steps.Count;)
            if (steps[i]())
            {
                i++;
            }
            else
            {
                steps[i] = steps[^1];
                steps.RemoveAt(steps.Count - 1);
            }
    }
}

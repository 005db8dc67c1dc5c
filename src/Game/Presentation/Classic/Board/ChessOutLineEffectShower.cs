/*
 * Makes one light for each edge in OnCreate and reuses these four for good. While the component is
 * enabled, a routine waits, draws how many lights run and on which edges, and starts them with
 * Show. Each light then moves, fades and switches itself off without the routine.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Presentation.Classic;

/// <summary>Lets lights run along the board's edges from time to time.</summary>
public sealed class ChessOutLineEffectShower : Component
{
    private const int LeastSeconds = 5, MostSeconds = 19, MostLights = 3, Edges = 4;

    private readonly CanvasGroup[] lights = new CanvasGroup[Edges];
    private Routine? routine;

    /// <summary>Lies along the upper edge.</summary>
    public required Template OutLineLight { get; set; }

    protected override void OnCreate()
    {
        for (int edge = 0; edge < Edges; edge++)
        {
            var light = OutLineLight.Place(Object);
            light.Rotation = edge * 90;
            light.Active = false;
            lights[edge] = light.TryGet<CanvasGroup>() ?? light.Add<CanvasGroup>();
        }
    }

    protected override void OnEnable() => routine = Run(ShowLights());

    protected override void OnDisable() => routine?.Stop();

    private IEnumerator<Wait> ShowLights()
    {
        var chance = Host.EffectRandom;
        int[] edges = [0, 1, 2, 3];
        while (true)
        {
            // Next leaves out its upper bound, hence the 1: the wait is 5 to 19 whole seconds.
            // Even the shortest outlasts a run of 3 seconds, so a light is free again before it
            // can be chosen.
            yield return Wait.Seconds(chance.Next(LeastSeconds, MostSeconds + 1));
            // Gives 0 to 3, so a round may pass without a light.
            int count = chance.Next(MostLights + 1);
            // Taking the first few of a shuffled list never picks an edge twice in a round.
            chance.Shuffle(edges);
            foreach (int edge in edges[..count])
                Show(edge, runsBack: chance.Next(2) == 0);
        }
    }

    private void Show(int edge, bool runsBack)
    {
        const float seconds = 3;
        var light = lights[edge];
        // Along the upper edge, turned to where this one is.
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(edge * 90));
        var half = Object.Size / 2;
        // On a square board of side 100, edge 0 runs from (-50, 50) to (50, 50), and edge 1 from
        // (-50, -50) to (-50, 50).
        Vector2 start = Vector2.Transform(new Vector2(-half.X, half.Y), turn), end = Vector2.Transform(half, turn);
        if (runsBack)
            (start, end) = (end, start);
        (light.Object.Active, light.Object.Position, light.Alpha) = (true, start, 0);
        light.FadeTo(1, 1);
        // Bright after 1 second, held until 1.5, dark at 3, just as the move ends.
        light.FadeTo(0, 1.5f).Delayed(1.5f);
        light.Object.MoveTo(end, seconds).Eased(Ease.Linear).OnComplete(() => light.Object.Active = false);
    }
}

/*
 * Runs one round from a fixed opening board to the result card. OnStart fills the board and the
 * tray; from then on the tray drives it, as each group raises Dropped and LayDown places the
 * shape, scores it, refills the tray and looks for a remaining move. A clearing placement reaches
 * Celebrate through the host's events, and End puts up the card whose closing raises Ended.
 */
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>Deals shapes, lays them down and counts.</summary>
public sealed class Round : Component
{
    /// <summary>
    /// The first string is the top row, so the r that ends the second one lands at x = 7, y = 6. A
    /// dot matches no colour in OnStart and leaves its cell empty.
    /// </summary>
    private static readonly string[] Opening = ["........", ".......r", "gg....rr", "gg.....r", "b..yyy..", "bbb.y.gg", "rrbb.oyy", "ggcr.ooo"];

    private static readonly Shape[] Deal =
    [
        Shape.Read("##/##", "yellow"), Shape.Read("#/#", "orange"), Shape.Read("###/.#.", "blue"),
        Shape.Read("###", "green"), Shape.Read("##/#.", "red"), Shape.Read("#", "purple"),
    ];

    private int dealt, bestBefore;

    /// <summary>Called when no shape fits any more and the player has seen the result.</summary>
    public event Action? Ended;

    public required Board Board { get; set; }

    public required SceneObject[] Slots { get; set; }

    public required Template Group { get; set; }

    public required CountingLabel Score { get; set; }

    public required CountingLabel Best { get; set; }

    public required Template Praise { get; set; }

    public required Template GameOver { get; set; }

    public required Figure Gnome { get; set; }

    protected override void OnEnable() => Host.Events.Subscribe<LinesClearedEvent>(Celebrate);

    protected override void OnDisable() => Host.Events.Unsubscribe<LinesClearedEvent>(Celebrate);

    protected override void OnStart()
    {
        // Taken before LayDown enters any score, because the stored best rises during play and the
        // result card must compare with the old one.
        bestBefore = Records.Instance.Best;
        Best.CountTo(bestBefore);
        // Each name needs a first letter of its own, since the first match wins.
        string[] colours = ["red", "yellow", "green", "blue", "orange", "purple", "cyan"];
        for (int row = 0; row < Opening.Length; row++)
            for (int x = 0; x < Opening[row].Length; x++)
                if (colours.FirstOrDefault(c => c[0] == Opening[row][x]) is { } colour)
                    Board.Place(Shape.Read("#", colour), new Cell(x, Opening.Length - 1 - row));
        FillTray();
    }

    private void FillTray()
    {
        foreach (var slot in Slots)
        {
            var group = Group.Place(slot).Get<TrayGroup>();
            group.Dropped += LayDown;
            // The count runs on from tray to tray, so the shapes come in a fixed cycle: after
            // index 5 comes 0 again.
            group.Show(Deal[dealt++ % Deal.Length], Board);
        }
    }

    private void LayDown(TrayGroup group, Cell at)
    {
        int cleared = Board.Place(group.Shape, at);
        group.Object.Destroy();
        // A shape of 4 cells with cleared at 8 earns 4 + 80 = 84.
        int points = group.Shape.Cells.Count + cleared * 10;
        Score.CountTo(Score.Value + points);
        Records.Instance.Enter(Score.Value);
        Best.CountTo(Records.Instance.Best);
        Host.Audio.Play(cleared > 0 ? $"clear_{cleared / Grid.Size}" : "place");
        if (cleared > 0)
        {
            var happened = Host.Pool.Acquire<LinesClearedEvent>();
            happened.Points = points;
            Host.Events.Fire(this, happened);
        }
        // Refilled before the test for a remaining move, which would find nothing in an empty tray
        // and end the round.
        if (Slots.All(slot => slot.Children.Count == 0))
            FillTray();
        if (!Slots.SelectMany(slot => slot.Children).Any(item => Board.PlacesFor(item.Get<TrayGroup>().Shape).Any()))
            End();
    }

    private void End()
    {
        var card = GameOver.Place(Host.Root);
        card.Get<GameOver>().Show(Score.Value, bestBefore);
        // Hands over the handlers that Ended has at this moment; one added later is not called by
        // this card.
        card.Get<Card>().Closed += Ended;
    }

    private void Celebrate(object? sender, LinesClearedEvent happened)
    {
        Praise.Place(Object).Get<Praise>().Show($"+{happened.Points}");
        Gnome.Play("guffaw", 0.1f, () => Gnome.Play("idle", 0.3f));
    }
}

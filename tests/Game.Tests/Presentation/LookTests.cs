using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;
using SkiaSharp;

namespace Lumaret.Tests.Presentation;

public sealed class LookTests
{
    public static TheoryData<string> Names => [.. Look.All.Select(static look => look.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void Each_look_has_all_effects_and_can_be_chosen_for_the_start(string name)
    {
        var look = Look.All.First(look => look.Name == name);
        using var folder = new TemporaryFolder();
        folder.Write("remote.json", $"{{\"experiments\": {{\"ColorUIStyle\": {{\"colorui_style_id\": {{\"colorui_style_id\": {look.Id}}}}}}}}}");
        using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 3 });
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        Assert.Contains(look.Scene.ToString(), host.Scenes.Loaded);
        Assert.Equal(look.BlockSize, GameConfig.BlockWidth);
        foreach (var row in Enum.GetValues<EffectRow>().Where(static row => row <= EffectRow.ClearLine))
            Assert.All(EffectResourceManager.Instance.GetLevels(row), info => Assert.NotNull(EffectManager.LoadEffect<EffectBase>(info, host.Root)));
        hand.PlayRound(); // what goes wrong is thrown

        using var surface = SKSurface.CreateNull(540, 960);
        Show(host, surface, 240);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(host, surface, 10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Ten_changes_of_look_leave_no_object_behind()
    {
        const string board = "1111...1/2222...2/........";
        using var screen = new ClassicScreen(board, [1, 1, 1]);
        var counts = new List<int>();
        for (int change = 1; change <= 10; change++)
        {
            screen.Place(0, 5, 6);
            screen.Host.Run(0.5f); // its effects are still shown
            screen.Set(board, [1, 1, 1]);
            var look = Look.All[change % Look.All.Count];
            StyleManager.Instance.ChangeStyle(look);
            screen.Host.Run(3);
            Assert.Equal(["LoadingScene", look.Scene.ToString()], screen.Host.Scenes.Loaded);
            if (look == Look.Live)
                counts.Add(screen.Host.Root.AllBelow<Component>(includeInactive: true).Count());
        }
        Assert.Equal(counts[0], counts[^1]);
    }

    private static void Show(HeadlessHost host, SKSurface surface, int frames)
    {
        for (; frames > 0; frames--)
        {
            host.Step();
            host.Painter.Draw(surface.Canvas);
        }
    }
}

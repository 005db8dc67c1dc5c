using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;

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
    }
}

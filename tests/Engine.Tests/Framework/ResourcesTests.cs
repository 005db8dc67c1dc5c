/*
 * Checks which file a resource key leads to and when a load answers. Each test writes its own
 * files into a temporary folder and makes a host on it, so the answers depend on those files
 * alone.
 */
using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Tests.Framework;

public class ResourcesTests
{
    [Theory]
    [InlineData("Assets/GameBuild/Entities/Color2/block.prefab", "templates/entities/Color2/block.xml")]
    [InlineData("Assets/GameMain/UI/UIForms/setting.prefab", "templates/forms/setting.xml")]
    [InlineData("Assets/GameBuild/Prefab/tip.prefab", "templates/tip.xml")]
    [InlineData("Assets/Effects/tip.prefab", "templates/Effects/tip.xml")]
    [InlineData("Assets/GameMain/Configs/guide.json", "config/guide.json")]
    [InlineData("Assets/GameMain/DataTables/Both.bytes", "tables/Both.bytes")]
    [InlineData("Assets/GameMain/DataTables/Text.bytes", "tables/Text.txt")]
    public void A_key_leads_to_our_file(string key, string file)
    {
        using var folder = new TemporaryFolder();
        // Only Both.bytes exists, so its key keeps the ending, while the key of the absent
        // Text.bytes leads to tables/Text.txt.
        folder.Write("tables/Both.bytes", "");
        using var host = TestHost.Create(folder.Path);
        Assert.Equal(file, host.Resources.FileOf(key));
    }

    [Fact]
    public void What_is_known_comes_in_the_next_frame_and_the_rest_fails_at_once()
    {
        using var folder = new TemporaryFolder();
        folder.Write("templates/tip.xml", "<Object />");
        folder.Write("config/guide.json", "{}");
        using var host = TestHost.Create(folder.Path);
        var log = new List<string>();
        host.Resources.Load<Template>("Assets/GameBuild/Prefab/tip.prefab", tip => log.Add(tip.Name));
        host.Resources.Load<string>("Assets/GameMain/Configs/guide.json", log.Add, priority: 100);
        // No file matches the capital T, so the failure callback runs inside Load, before any
        // step.
        host.Resources.Load<Template>("Assets/GameBuild/Prefab/Tip.prefab", _ => Assert.Fail(), log.Add);
        Assert.Equal(["There is no asset Assets/GameBuild/Prefab/Tip.prefab."], log);
        host.Step();
        // The guide was asked for later but comes first, because of its priority of 100.
        Assert.Equal(["{}", "tip"], log[1..]);
    }
}

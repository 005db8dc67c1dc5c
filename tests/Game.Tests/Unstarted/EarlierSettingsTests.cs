using Lumaret.Platform;

namespace Lumaret.Tests.Platform;

public class EarlierSettingsTests
{
    [Fact]
    public void The_map_of_resources_is_read_until_there_is_one()
    {
        using var host = TestHost.Create();
        var settings = host.Single<RemoteConfiguration>();
        string Path() => EarlierSettings.Instance.getHotUpdatePath("x", "d");
        Assert.Equal("d", Path());
        settings.Set("Application.Resource", """{"x": "here"}""");
        Assert.Equal("here", Path());
        settings.Set("Application.Resource", """{"x": "there"}""");
        Assert.Equal("here", Path());
    }
}

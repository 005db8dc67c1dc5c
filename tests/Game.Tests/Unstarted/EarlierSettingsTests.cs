/*
 * Checks how EarlierSettings.Instance answers from a test host's configuration. One test follows a
 * path lookup while the remote setting behind it changes, the other calls the parameterless
 * readers by reflection.
 */
using System.Reflection;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Platform;

public class EarlierSettingsTests
{
    [Fact]
    public void The_map_of_resources_is_read_until_there_is_one()
    {
        using var host = TestHost.Create();
        var settings = host.Single<RemoteConfiguration>();
        string Path() => EarlierSettings.Instance.getHotUpdatePath("x", "d");
        // No map is set yet, so the second argument comes back as the path.
        Assert.Equal("d", Path());
        settings.Set("Application.Resource", """{"x": "here"}""");
        Assert.Equal("here", Path());
        settings.Set("Application.Resource", """{"x": "there"}""");
        Assert.Equal("here", Path());
    }

    [Fact]
    public void Every_reader_has_a_readable_default()
    {
        using var host = TestHost.Create();
        const BindingFlags own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        // Nothing is asserted on the values: a default that starts like a JSON object but is
        // malformed makes JToken.Parse throw, which fails the test.
        foreach (var reader in typeof(EarlierSettings).GetMethods(own).Where(static reader => reader.GetParameters().Length == 0))
            if (reader.Invoke(EarlierSettings.Instance, null) is string text && text.StartsWith('{'))
                JToken.Parse(text);
    }
}

/*
 * Checks that the static level filters what loggers write, that a logger's name is put before its
 * text, and that a format with too few arguments is written unformatted instead of throwing.
 */
using Lumaret.Foundation.Runtime;

namespace Lumaret.Tests.Foundation;

public class LoggerTests
{
    [Fact]
    public void Loggers_share_a_level_and_forgive_wrong_placeholders()
    {
        using var host = TestHost.Create();
        var log = new Logger("net");
        log.LogFormat("{0} of {1}", 1, 2);
        log.ErrorFormat("{0} of {1}", 1);
        Logger.Level = LogLevel.Error;
        log.Warning("not written");
        log.LogException("x");
        Logger.Level = LogLevel.None;
        log.LogException("not written");
        Assert.Equal(["net-1 of 2", "[Error] net-{0} of {1}", "[Exception] net-x"], host.Single<DebugLog>().Lines);
    }
}

/*
 * Checks the gate that yields an address for a receiver only if the player has agreed and the
 * configured address is acceptable. One test walks each address through no answer, a no and a yes;
 * a null expectation means that even a yes opens nothing.
 */
using Lumaret.Platform;

namespace Lumaret.Tests.Platform;

public sealed class PrivacyGateTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup());

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("", null)]
    [InlineData("reports.example.org", null)]
    [InlineData("http://reports.example.org", null)]
    [InlineData("ftp://localhost", null)]
    [InlineData("https://reports.example.org", "https://reports.example.org/client_report")]
    [InlineData("https://example.org/game/", "https://example.org/game/client_report")]
    [InlineData("http://127.0.0.1:8080", "http://127.0.0.1:8080/client_report")]
    public void Only_after_a_yes_anybody_is_told_and_only_by_a_safe_way(string address, string? expected)
    {
        host.Single<RemoteConfiguration>().Set("Application.Receivers.Reports", address);
        var consent = host.Single<Consent>();
        // There is a question to ask only if a usable address is set; plain http counts as usable
        // for this machine alone.
        Assert.Equal(expected != null, consent.MustAsk);
        Assert.Null(PrivacyGate.Open(Receiver.Reports, "/client_report"));
        consent.Answer = false;
        Assert.Null(PrivacyGate.Open(Receiver.Reports, "/client_report"));
        consent.Answer = true;
        Assert.Equal(expected, PrivacyGate.Open(Receiver.Reports, "/client_report")?.ToString());
        Assert.False(consent.MustAsk);
        // Three attempts with a refused address leave one line in the log; an empty address means
        // that none is set and leaves no line.
        Assert.Equal(expected == null && address != "" ? 1 : 0, host.Single<DebugLog>().Lines.Count(line => line.Contains($"\"{address}\""))); // not with each record
    }
}

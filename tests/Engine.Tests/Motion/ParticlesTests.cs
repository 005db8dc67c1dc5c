/*
 * Follows a particle effect through its states when it is left alone, stopped, cleared or played
 * while hidden. The effect is read from files in a temporary folder, and the state is noted after
 * about 0.1, 0.3 and 0.5 seconds.
 */
using Lumaret.Engine.Motion;

namespace Lumaret.Engine.Tests.Motion;

public class ParticlesTests
{
    // Ten sparks, of which each lives for 0.2 s and begins within the first 0.2 s.
    private const string Sparks = """{ "layers": [{ "sprite": "dot", "tint": "#FFFFFF", "count": 10, "delay": [0, 0.2], "life": [0.2, 0.2], "repeats": REPEATS }] }""";

    [Theory]
    [InlineData(false, "nothing", "0.1 emitting, 0.3 playing, 0.5 over")]
    [InlineData(false, "stop", "0.1 playing, 0.3 over, 0.5 over")]
    [InlineData(false, "clear", "0.1 over, 0.3 over, 0.5 over")]
    [InlineData(false, "play while it is hidden", "0.1 over, 0.3 over, 0.5 over")]
    [InlineData(true, "nothing", "0.1 emitting, 0.3 emitting, 0.5 emitting")]
    [InlineData(true, "stop", "0.1 playing, 0.3 over, 0.5 over")]
    public void An_effect_ends_by_itself_or_when_told(bool repeats, string told, string expected)
    {
        using var folder = new TemporaryFolder();
        folder.Write("art/dot.svg", """<svg viewBox="0 0 9 9"></svg>""");
        folder.Write("art/palette.json", "{}");
        folder.Write("effects/sparks.json", Sparks.Replace("REPEATS", repeats ? "true" : "false"));
        using var host = TestHost.Create(folder.Path);
        var particles = host.Root.AddChild("burst").Add<Particles>();
        (particles.Effect, particles.Autoplay) = (host.Assets.Get<Effect>("sparks"), false);
        particles.Play();

        host.Run(0.1f);
        if (told == "stop")
            particles.Stop();
        if (told == "clear")
            particles.Clear();
        // Hiding ends the effect, and Play on a hidden object starts nothing, so it is still over
        // when shown again.
        if (told == "play while it is hidden")
        {
            particles.Object.Active = false;
            particles.Play();
            particles.Object.Active = true;
        }
        // Emitting is asked first, so "playing" means that sparks live on while no new ones begin.
        string State() => particles.IsEmitting ? "emitting" : particles.IsPlaying ? "playing" : "over";
        string seen = $"0.1 {State()}";
        // This leads to 0.32 s. Sparks stopped at 0.1 s are gone by 0.3 s, while those left alone
        // may last until 0.4 s.
        host.Run(0.22f);
        seen += $", 0.3 {State()}";
        host.Run(0.2f);
        Assert.Equal(expected, $"{seen}, 0.5 {State()}");
    }
}

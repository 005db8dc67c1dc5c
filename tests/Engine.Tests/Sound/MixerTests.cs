using Lumaret.Engine.Sound;

namespace Lumaret.Engine.Tests.Sound;

public class MixerTests
{
    // A tone of half a second whose loudest point is at 0.5. The loudness of each tenth of a second is compared with that.
    [Theory]
    [InlineData("", "1 1 1 1 1 0 0")]
    [InlineData("repeats", "1 1 1 1 1 1 1")]
    [InlineData("half volume", "0.5 0.5 0.5 0.5 0.5 0 0")]
    [InlineData("group at half", "0.5 0.5 0.5 0.5 0.5 0 0")]
    [InlineData("group muted", "0 0 0 0 0 0 0")]
    [InlineData("stop", "1 0 0 0 0 0 0")]
    [InlineData("unknown", "0 0 0 0 0 0 0")]
    public async Task Voices_sound_as_asked(string how, string expected)
    {
        using var folder = new TemporaryFolder();
        folder.Write("sounds/sounds.json", """
            { "instruments": { "pipe": { "attack": 0.0001, "hold": 0.5, "decay": 0.0001 } },
              "sounds": { "tone": { "level": 0.5, "parts": [{ "instrument": "pipe", "notes": "A5" }] } } }
            """);
        var bank = new SoundBank(new AssetFiles(folder.Path), Assert.Fail);
        await bank.Completion;
        var (mixer, group) = (new Mixer(bank), new SoundGroup());

        var voice = mixer.Play(how == "unknown" ? how : "tone", how == "half volume" ? 0.5f : 1, repeats: how == "repeats", group);
        switch (how)
        {
            case "group at half": group.Volume = 0.5f; break;
            case "group muted": group.IsMuted = true; break;
        }
        var heard = new List<double>();
        float[] tenth = new float[SoundWave.Rate / 10 * 2];
        for (int i = 0; i < 7; i++)
        {
            if (i == 1 && how == "stop")
                voice.Stop();
            mixer.Mix(tenth);
            // The average loudness of a sine is 2/pi of its peak.
            heard.Add(Math.Round(tenth.Average(Math.Abs) * Math.PI / 2 / 0.5, 1));
        }
        Assert.Equal(expected, string.Join(' ', heard));
        Assert.Equal(how == "repeats", voice.IsPlaying);
    }
}

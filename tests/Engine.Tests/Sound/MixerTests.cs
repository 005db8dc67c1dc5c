/*
 * Mixes sounds in steps of a tenth of a second and judges them by the samples that come out. The
 * sounds are described in small files from which a SoundBank makes the waves, and a Mixer plays
 * them. The tests wait for the bank's Completion before they play a sound, while the music is
 * asked for before it is ready.
 */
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

        // An unknown name throws nothing: it gives a voice that is silent and not playing.
        var voice = mixer.Play(how == "unknown" ? how : "tone", how == "half volume" ? 0.5f : 1, repeats: how == "repeats", group);
        // The group changes after Play, so its volume and muting have to act on voices that have
        // already begun.
        switch (how)
        {
            case "group at half": group.Volume = 0.5f; break;
            case "group muted": group.IsMuted = true; break;
        }
        var heard = new List<double>();
        // Each moment takes two floats, one for the left and one for the right.
        float[] tenth = new float[SoundWave.Rate / 10 * 2];
        // What is set up once, on the first call, may allocate here without counting in the
        // measurements below.
        mixer.Mix([]); // warms up
        for (int i = 0; i < 7; i++)
        {
            if (i == 1 && how == "stop")
                voice.Stop();
            long before = GC.GetAllocatedBytesForCurrentThread();
            mixer.Mix(tenth);
            Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread()); // or the sound card would have to wait for the collector
            // The average loudness of a sine is 2/pi of its peak.
            heard.Add(Math.Round(tenth.Average(Math.Abs) * Math.PI / 2 / 0.5, 1));
        }
        Assert.Equal(expected, string.Join(' ', heard));
        // After 0.7 s the tone of 0.5 s has ended by itself, so only the repeating voice still
        // plays.
        Assert.Equal(how == "repeats", voice.IsPlaying);
    }

    [Fact]
    public async Task What_repeats_keeps_time_with_what_has_begun_before()
    {
        using var folder = new TemporaryFolder();
        folder.Write("sounds/sounds.json", """
            { "instruments": { "pipe": { "attack": 0.0001, "hold": 0.09, "decay": 0.0001 } },
              "sounds": { "beat": { "level": 0.4, "loop": 0.2, "parts": [{ "instrument": "pipe", "notes": "A5" }] } } }
            """);
        var bank = new SoundBank(new AssetFiles(folder.Path), Assert.Fail);
        await bank.Completion;
        var mixer = new Mixer(bank);
        var heard = new List<double>();
        float[] tenth = new float[SoundWave.Rate / 10 * 2];
        for (int i = 0; i < 6; i++)
        {
            // The second voice is asked for at 0.1 s, in the middle of the loop of 0.2 s. It must
            // keep to the beat of the first, not sound at once.
            if (i is 0 or 1)
                mixer.Play("beat", 1, repeats: true, group: null);
            mixer.Mix(tenth);
            // The peak is taken here, not the average, as two equal waves that run exactly
            // together double it: 0.8 / 0.4 = 2.
            heard.Add(Math.Round(tenth.Max() / 0.4, 1));
        }
        Assert.Equal([1, 0, 2, 0, 2, 0], heard);
    }

    [Fact]
    public async Task Music_begins_when_it_is_ready_and_takes_memory_only_while_it_plays()
    {
        using var folder = new TemporaryFolder();
        folder.Write("sounds/sounds.json", """{ "instruments": {}, "sounds": {} }""");
        folder.Write("sounds/hum.song.json", """
            { "tempo": 120, "chords": "C", "instruments": { "pipe": { "hold": 0.5 } }, "tracks": [{ "instrument": "pipe", "figure": "1 2 3 1 2 3 1 2" }] }
            """);
        var bank = new SoundBank(new AssetFiles(folder.Path), Assert.Fail);
        var mixer = new Mixer(bank);
        float[] moment = new float[200];

        // The music is handled in a method of its own and comes back as a weak reference, so that
        // no variable here keeps it alive.
        var samples = await PlayUntilHeard();
        mixer.Mix(new float[SoundWave.Rate]); // it has faded
        await Task.Yield(); // until here the code that has made the music is waiting for this one
        // Collects again and again, since something may hold the samples for a moment longer.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            GC.Collect();
            return !samples.IsAlive;
        }, TimeSpan.FromSeconds(30)));

        async Task<WeakReference> PlayUntilHeard()
        {
            var voice = mixer.Play("hum", 1, repeats: true, group: null);
            var music = new WeakReference(await bank.Get("hum"));
            // Play came before the music was ready. Now that it is, Update lets the mixer take it
            // up before the next Mix.
            mixer.Update();
            mixer.Mix(moment);
            Assert.Contains(moment, static sample => sample != 0);
            GC.Collect();
            // Nothing in this method holds the music, so it has to be kept by what plays it.
            Assert.True(music.IsAlive);
            voice.Stop();
            return music;
        }
    }
}

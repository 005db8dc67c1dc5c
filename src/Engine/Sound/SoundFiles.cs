using System.Text.Json;

namespace Lumaret.Engine.Sound;

/// <summary>A sound that a file describes, and how it is made.</summary>
/// <param name="File">Where it is described.</param>
/// <param name="GoesOn">Whether it is music, or what is heard of a place.</param>
internal sealed record DescribedSound(string Name, string File, Func<PackedSound> Make, bool GoesOn = false);

/// <summary>Reads the files that describe sounds and songs.</summary>
internal static class SoundFiles
{
    /// <param name="Bars">Where a song's track plays, such as "1-8 17-24"; everywhere when left out. Notes begin anew with each stretch.</param>
    private sealed record Part(string Instrument, string Notes = "", string Figure = "", int Octave = 4, double Every = 0.1, double After = 0, double Gain = 1, double Pan = 0, string Bars = "");

    /// <param name="Higher">More sounds, each a note higher than the one before.</param>
    /// <param name="Loop">The seconds after which the sound begins anew, when it shall be repeated without a gap.</param>
    private sealed record Effect(Part[] Parts, double Level = 0.7, double Room = 0, string[]? Higher = null, double Loop = 0);

    private sealed record Effects(Dictionary<string, Instrument> Instruments, Dictionary<string, Effect> Sounds);

    private sealed record Song(Dictionary<string, Instrument> Instruments, double Tempo, string Chords, Part[] Tracks, double Swing = 0, double Level = 0.6, double Room = 0);

    private const int StepsABar = 8;

    /// <returns>All sounds. Where newer content has moved one to another file, ours still has it, too: that one is left out.</returns>
    public static List<DescribedSound> Read(AssetFiles files)
    {
        List<DescribedSound> sounds = [.. ReadEffects(files, "sounds/sounds.json")];
        foreach (string name in files.Names("sounds", ".song.json"))
        {
            string file = $"sounds/{name}.song.json";
            sounds.Add(new DescribedSound(name, file, () => Make(Read<Song>(files, file)), GoesOn: true));
        }
        foreach (string name in files.Names("sounds", ".loops.json"))
            sounds.AddRange(ReadEffects(files, $"sounds/{name}.loops.json").Select(static loop => loop with { GoesOn = true }));
        var newer = sounds.Where(sound => files.IsNewer(sound.File)).Select(static sound => sound.Name).ToHashSet();
        sounds.RemoveAll(sound => newer.Contains(sound.Name) && !files.IsNewer(sound.File));
        return sounds;
    }

    private static IEnumerable<DescribedSound> ReadEffects(AssetFiles files, string file)
    {
        var effects = Read<Effects>(files, file);
        foreach (var (name, effect) in effects.Sounds)
            foreach (var (higher, each) in new[] { name }.Concat(effect.Higher ?? []).Index())
                yield return new DescribedSound(each, file, () => Make(effect, effects.Instruments, higher));
    }

    /// <param name="higher">How many notes it is higher than written.</param>
    private static PackedSound Make(Effect effect, Dictionary<string, Instrument> instruments, int higher)
    {
        (Part Part, Instrument Instrument, int Pitch, double Time)[] notes = [.. effect.Parts.SelectMany(part => Notes.Read(part.Notes)
            .SelectMany((pitches, step) => pitches.Select(pitch => (part, instruments[part.Instrument], Notes.Climb(pitch, higher), part.After + step * part.Every))))];
        bool loops = effect.Loop > 0;
        using var wave = new SoundWave(loops ? effect.Loop : notes.Max(static n => n.Time + n.Instrument.Seconds) + (effect.Room > 0 ? 0.8 : 0));
        foreach (var (part, instrument, pitch, time) in notes)
            wave.Add(wave.Play(instrument, pitch), time, part.Gain, part.Pan);
        wave.Room(effect.Room, loops);
        wave.Level(effect.Level * Math.Pow(0.97, higher)); // the ear hears high notes more sharply
        if (!loops)
            wave.Trim();
        return wave.Pack();
    }

    /// <summary>A piece of music that can be repeated without a seam: a bar for each chord, eight steps a bar.</summary>
    private static PackedSound Make(Song song)
    {
        string[] chords = song.Chords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        double step = 60 / song.Tempo / 2;
        using var wave = new SoundWave(chords.Length * StepsABar * step);
        foreach (var track in song.Tracks)
        {
            var notes = Stretches(track.Bars, chords.Length).SelectMany(stretch =>
                (track.Notes != "" ? Notes.Read(track.Notes) : chords[stretch.First..stretch.End].SelectMany(chord => Notes.Figure(track.Figure, chord, track.Octave)))
                .SelectMany((pitches, i) => pitches.Select(pitch => (Pitch: pitch, Bar: stretch.First, Step: i))));
            foreach (var alike in notes.GroupBy(static note => note.Pitch))
            {
                var voice = wave.Play(song.Instruments[track.Instrument], alike.Key);
                foreach (var note in alike)
                {
                    // The second of two steps comes a little late and softer, which gives the beat its lilt.
                    int offbeat = note.Step % 2;
                    wave.Add(voice, (note.Bar * StepsABar + note.Step + offbeat * song.Swing) * step, track.Gain * (1 - 0.25 * offbeat), track.Pan);
                }
            }
        }
        wave.Room(song.Room, loop: true);
        wave.Level(song.Level);
        return wave.Pack();
    }

    /// <summary>Reads "1-8 17-24" as the first bars from 0 and the ends of both.</summary>
    private static IEnumerable<(int First, int End)> Stretches(string bars, int count) => bars == ""
        ? [(0, count)]
        : bars.Split(' ').Select(stretch => stretch.Split('-')).Select(ends => (int.Parse(ends[0]) - 1, int.Parse(ends[^1])));

    private static T Read<T>(AssetFiles files, string file) => JsonSerializer.Deserialize<T>(files.Text(file), JsonSerializerOptions.Web)!;
}

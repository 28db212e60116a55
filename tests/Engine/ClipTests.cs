/*
 * Checks the game's real sound files and the ways a clip is read. For the root content folder and
 * each bundle with sounds, the scores are rendered and measured for length, peak and loudness, and
 * their tunes are parsed into notes and searched for clashes. The other cases give `Recording` and
 * `Run` recorded, damaged, unreachable or hand-made data. `SamplesOf` turns a clip into 16-bit
 * samples for the measurements, and the tests need the content folder on disk.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Lumenwise.Tests;

public sealed class ClipTests
{
    /// <summary>
    /// The empty entry is the content folder itself; the others are the parents of "sounds"
    /// folders, relative to it, so "bundles/x/sounds" gives "bundles/x".
    /// </summary>
    public static TheoryData<string> Folders => ["", .. Directory.GetDirectories(Path.Combine(TestRun.ContentFolder(), "bundles"), "sounds", SearchOption.AllDirectories).Select(sounds => Path.GetRelativePath(TestRun.ContentFolder(), Path.GetDirectoryName(sounds)!))];

    /// <summary>Each effect is a sound of the length that the run counts, without a click at its ends, and about as loud as others of its kind.</summary>
    [Theory]
    [MemberData(nameof(Folders))]
    public void Every_score_of_the_game_can_be_played(string folder)
    {
        var content = TestRun.ContentFolder();
        // A bundle's own file wins over one of the same path in the root. `Read` must give null
        // for a missing file, or the second look would not happen.
        using var run = new Run(path => Read(Path.Combine(content, folder, path)) ?? Read(Path.Combine(content, path)), TestRun.Components);
        foreach (var path in Directory.GetFiles(Path.Combine(content, folder, "sounds"), "*.json"))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            var score = (Score)run.Content.Find<Clip>(name)!;
            var samples = SamplesOf(score);
            // The allowed loudness depends on the kind: loops lie in a narrow, quiet band, rewards
            // are the loudest, and other effects have the widest room.
            var (quietest, loudest) = score.loop ? (-34, -31) : score.isReward ? (-24, -20) : (-38, -22);

            Assert.True(score.loudness >= quietest && score.loudness <= loudest, $"{name} has {score.loudness} LUFS, others of its kind {quietest} to {loudest}");

            // The name is part of both tuples only so that a failure tells which score it was.
            Assert.Equal((name, samples.Length), (name, (int)Math.Round(score.Length * score.Rate)));
            // The cast to int comes first because `Math.Abs` throws on the lowest short. The upper
            // limit is about 23,264, which leaves headroom.
            Assert.InRange(samples.Max(sample => Math.Abs((int)sample)), 100, 0.71 * short.MaxValue);
            if (score.loop)
                continue;

            // A sound that starts or stops far from zero clicks, so the first and last samples may
            // be 30 at most.
            Assert.InRange(Math.Max(Math.Abs((int)samples[0]), Math.Abs((int)samples[^1])), 0, 30);
            Assert.True(LostOnTablets(samples, score.Rate) is var lost && lost <= 6, $"{name} is {lost:0} LU softer on a tablet");
        }
    }

    /// <summary>A tablet's small loudspeaker gives next to nothing below 350 Hz.</summary>
    private static double LostOnTablets(short[] samples, int rate)
    {
        // Two filters in a row cut more steeply than one. Each carries its own state from sample
        // to sample, so they can't be one object and must be made afresh for each sound.
        var (once, twice) = (Biquad.Above(350, rate), Biquad.Above(350, rate));
        var all = samples.Select(sample => sample / 32768f).ToArray();
        var left = all.Select(sample => (float)twice.Next(once.Next(sample))).ToArray();
        // Both values are levels, so the difference is the loss: -24 whole and -29 filtered lose
        // 5, which passes the limit of 6.
        return Loudest(all) - Loudest(left);

        double Loudest(float[] heard) => Loudness.Of(heard, (int)(0.4 * rate), rate);
    }

    /// <summary>No loud note lies a semitone above another one, in whichever octave, or begins with one a semitone above it on a beat. Only E over F belongs to these tunes. And nobody sings a whole bar beside the chord.</summary>
    [Theory]
    [MemberData(nameof(Folders))]
    public void No_tune_rubs_against_its_own_chords(string folder)
    {
        var content = TestRun.ContentFolder();
        using var run = new Run(path => Read(Path.Combine(content, folder, path)) ?? Read(Path.Combine(content, path)), TestRun.Components);
        // Parts played by other instruments are left out of the check, so a new melodic instrument
        // has to be added here.
        Instrument[] singers = [.. new[] { "string", "kalimba", "breath", "glow", "spark" }.Select(name => run.Content.Find<Instrument>(name)!)];
        foreach (var path in Directory.GetFiles(Path.Combine(content, folder, "sounds"), "*.json"))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            var score = (Score)run.Content.Find<Clip>(name)!;
            if (!score.loop)
                continue;

            // The length of a bar in steps is read from the first bar of the first part, and the
            // whole score is measured by it.
            var bar = Words(score.parts[0].notes[0].Split('|')[0]).Length;
            var notes = score.parts.Where(part => singers.Contains(part.play)).SelectMany(part => NotesOf(part, bar)).ToList();
            // Each loud note is held against the lower notes of other parts; a part is not
            // compared with itself.
            var wrong = notes.Where(note => note.IsLoud).SelectMany(high => notes.Where(low => low.Part != high.Part && low.Pitch < high.Pitch && Rub(high, low, bar)), (high, low) => $"{name}, bar {high.At / bar + 1}: {high.Word} over {low.Word}");

            // The first part is taken for the chords. Pitches are kept modulo 12, so the octave
            // does not matter when a tune is compared with them.
            var chords = notes.Where(note => note.Part == score.parts[0]).ToLookup(note => note.At / bar, note => note.Pitch % 12);
            // A bar is reported only if the part has more than two notes in it, the chord has at
            // least three different pitches, and none of the notes is among them.
            var beside = notes.Where(note => note.Part != score.parts[0]).GroupBy(note => (note.Part, Bar: note.At / bar))
                .Where(sung => sung.Count() > 2 && chords[sung.Key.Bar].Distinct().Count() > 2 && !sung.Any(note => chords[sung.Key.Bar].Contains(note.Pitch % 12)))
                .Select(sung => $"{name}, bar {sung.Key.Bar + 1}: beside its chord");

            Assert.Equal([], wrong.Concat(beside));
        }
    }

    /// <summary>
    /// A remainder of 1 is a semitone above in some octave, and counts when both notes are loud and
    /// sound together in one bar. A remainder of 11 puts the lower note's name a semitone above,
    /// and counts only for a common start on a half bar. E4 over F3 is 52 - 41 = 11 and is let
    /// through; B3 over C3 is 47 - 36 = 11 and is not. `bar` must be at least 2 for the division.
    /// </summary>
    private static bool Rub(Note high, Note low, int bar) => ((high.Pitch - low.Pitch) % 12) switch
    {
        1 => low.IsLoud && low.At / bar == high.At / bar && low.At < high.At + high.Steps && high.At < low.At + low.Steps,
        11 => low.At == high.At && high.At % (bar / 2) == 0 && high.Steps > 1 && char.ToUpperInvariant(low.Word[0]) != 'F',
        _ => false,
    };

    /// <summary>
    /// Each word is one step: "." starts nothing new and "+" joins notes that start together. A
    /// note lasts until the next step that is not ".", or to the end of the part, but no longer
    /// than a bar: in "C4 . . E4" the first lasts three steps. Of a word with "&gt;" the last piece
    /// gives the pitch.
    /// </summary>
    private static IEnumerable<Note> NotesOf(ScorePart part, int bar)
    {
        var steps = Words(string.Join(' ', part.notes));
        for (var at = 0; at < steps.Length; at++)
            foreach (var word in steps[at].Split('+').Where(word => word != "."))
            {
                var next = Array.FindIndex(steps, at + 1, step => step != ".");
                var last = word.Split('>')[^1];
                // The letter's place in the string is its semitone, the gaps being the notes
                // between: g4 is 12 × 4 + 7 = 55. A capital marks a loud note.
                yield return new(part, at, Math.Min(bar, (next < 0 ? steps.Length : next) - at), word, 12 * (last[^1] - '0') + "C D EF G A B".IndexOf(char.ToUpperInvariant(last[0])), char.IsUpper(last[0]));
            }
    }

    /// <summary>
    /// Bar lines part words just as spaces do and take up no step, so a step's index divided by the
    /// bar length gives its bar.
    /// </summary>
    private static string[] Words(string notes) => notes.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);

    private sealed record Note(ScorePart Part, int At, int Steps, string Word, int Pitch, bool IsLoud);

    private static byte[]? Read(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    [Fact]
    public void A_recorded_line_is_as_long_as_its_samples()
    {
        foreach (var path in Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "sounds/voice/Lance"), "*.ogg"))
        {
            var line = Recording.FromOgg(() => File.ReadAllBytes(path))!;
            var samples = SamplesOf(line);

            Assert.Equal(samples.Length, line.Length * line.Rate, 0.5);
            // The lower limit catches a line that was decoded to the right length but is nearly
            // silent.
            Assert.InRange(samples.Max(sample => Math.Abs((int)sample)), 5000, short.MaxValue);
        }

        Assert.Throws<InvalidDataException>(() => Recording.FromOgg(static () => new byte[100]));
    }

    /// <summary>A stick was pulled out too early. One of thousands of lines is silent then, and the game goes on; the check tells of it.</summary>
    [Fact]
    public void A_damaged_recording_is_silent()
    {
        // Empty bytes mean that the file exists but can't be decoded; null means that there is no
        // such file.
        using var run = new Run(static path => path.EndsWith(".ogg", StringComparison.Ordinal) ? [] : null, TestRun.Components);
        run.Do(() => Assert.Equal(0, run.Content.Find<Clip>("story/hello")!.Length));
    }

    /// <summary>A service keeps it for the game, and there is no network.</summary>
    [Theory]
    [InlineData(".ogg")]
    [InlineData(".json")]
    public void A_sound_that_can_t_be_read_just_now_is_silent_this_once(string away)
    {
        var line = File.ReadAllBytes(Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "sounds/voice/Lance"), "*.ogg")[0]);
        using var run = new Run(path => path.EndsWith(away, StringComparison.Ordinal) ? throw new IOException() : path.EndsWith(".ogg", StringComparison.Ordinal) ? line : null, TestRun.Components);

        Assert.Equal(0, run.Content.Find<Clip>("story/hello")!.Length);
        // The reader captured this variable, so from here on the same path can be read. The second
        // `Find` gives sound only if the failed attempt was not kept.
        away = "none";
        Assert.NotEqual(0, run.Content.Find<Clip>("story/hello")!.Length);
    }

    /// <summary>A service answers with or without a header, and now and then with half a file.</summary>
    [Fact]
    public void A_clip_can_be_made_of_samples_that_came_from_elsewhere()
    {
        short[] samples = [1, -2, 300, -400];
        var bare = MemoryMarshal.AsBytes(samples.AsSpan()).ToArray();
        // The sizes are not to be relied on: that of the whole is 0 and that of the data far too
        // large, so the samples must run to the end of the file. The "LIST" chunk has an odd size
        // of 3 and a filling byte after it, which must be skipped to find "data".
        byte[] file =
        [
            .. "RIFF"u8, 0, 0, 0, 0, .. "WAVE"u8,
            .. "fmt "u8, 16, 0, 0, 0, 1, 0, 2, 0, 0x40, 0x1f, 0, 0, 0, 0, 0, 0, 4, 0, 16, 0,
            .. "LIST"u8, 3, 0, 0, 0, 1, 2, 3, 0,
            .. "data"u8, 0xff, 0xff, 0xff, 0xff, .. bare,
        ];

        // The given rate counts for bare samples only; here the header's 8000 wins. Four samples
        // in two channels last 2 / 8000 seconds.
        var clip = Recording.FromPcm(file, rate: 24_000);

        Assert.Equal((8000, 2, 2 / 8000.0), (clip.Rate, clip.Channels, clip.Length));
        Assert.Equal(samples, SamplesOf(clip));
        Assert.Equal((24_000, 1, 4 / 24_000.0), Recording.FromPcm(bare, 24_000) is var plain ? (plain.Rate, plain.Channels, plain.Length) : default);
        // A file cut off anywhere must be read without an exception. A header taken for sound
        // would show as too long: 44 bytes would be 22 samples, and 22 / 24,000 is more than 2 /
        // 8000.
        for (var length = 0; length <= file.Length; length++)
            Assert.InRange(Recording.FromPcm(file.AsSpan(0, length), 24_000).Length, 0, clip.Length);

        // Byte 22 is where the header holds the number of channels, and 77 of them must be
        // refused.
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 77);

        Assert.Throws<InvalidDataException>(() => Recording.FromPcm(file, 24_000));
    }

    /// <summary>
    /// Blocks until the samples are ready. Those of several channels stay interleaved, so the count
    /// is for all channels together.
    /// </summary>
    private static short[] SamplesOf(Clip clip) => MemoryMarshal.Cast<byte, short>(clip.Samples.GetAwaiter().GetResult()).ToArray();
}

using System.Diagnostics;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Voice;

/// <summary>Records lines with flite, praat and ffmpeg.</summary>
internal sealed class Studio(Cast cast, string folder)
{
    // Clear on a tablet's small speaker: less boom, more of what tells consonants apart.
    private const string Clear = "silenceremove=start_periods=1:start_silence=0.05:start_threshold=-50dB,highpass=f=100,equalizer=f=3000:t=q:w=0.6:g=6";

    // What the loudest 0.4 seconds of every line come to, in LUFS.
    private const double Loudness = -16;

    private const int Quality = 4;

    // Between two lines, in seconds; silence around them makes it 0.7.
    private const double Rest = 0.5;

    /// <summary>False if the recording is there already, made from the same words in the same voice.</summary>
    public bool Record(Line line)
    {
        var person = cast.People[line.Speaker];
        var text = cast.Respell(line.Text);
        var stamp = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{person} {Clear} {Loudness} {Quality} {text}")).AsSpan(0, 8));
        var target = Path.Combine(folder, $"{line.Clip}.ogg");
        if (File.Exists(target) && File.ReadAllBytes(target).AsSpan().IndexOf(Encoding.ASCII.GetBytes(stamp)) > 0)
            return false;

        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        var work = Directory.CreateTempSubdirectory("voice").FullName;
        try
        {
            string plain = Path.Combine(work, "plain.wav"), shaped = Path.Combine(work, "shaped.wav"), done = Path.Combine(work, "done.ogg");
            Speak(person, text.Split('\n'), plain);
            Run("praat", "--run", Path.Combine(AppContext.BaseDirectory, "shape.praat"), plain, shaped, Number(person.Throat), Number(person.Pitch), Number(person.Melody));

            // The limiter leaves room for what OGG adds to peaks.
            Run(
                "ffmpeg", "-v", "error", "-i", shaped, "-map_metadata", "-1", "-metadata", $"made_from={stamp}",
                "-af", $"{Clear},volume={Number(Loudness - LoudnessOf(shaped))}dB,alimiter=limit=0.7:level=false:attack=2:release=30,afade=d=0.01",
                "-c:a", "libvorbis", "-q:a", $"{Quality}", "-fflags", "+bitexact", "-flags:a", "+bitexact", done);
            File.Move(done, target, overwrite: true);
            return true;
        }
        finally
        {
            Directory.Delete(work, recursive: true);
        }
    }

    // A single word is heard best if it stands alone: there is a rest after each line.
    private static void Speak(Person person, string[] lines, string target)
    {
        var parts = lines.Select((_, number) => $"{target}.{number}.wav").ToArray();
        foreach (var (line, part) in lines.Zip(parts))
            Run("flite", "-voice", person.Voice, "--setf", $"duration_stretch={Number(person.Slower)}", "-t", line, "-o", part);
        var rests = string.Concat(parts.SkipLast(1).Select((_, number) => $"[{number}]apad=pad_dur={Number(Rest)}[{number}r];"));
        var order = string.Concat(parts.Select((_, number) => number < parts.Length - 1 ? $"[{number}r]" : $"[{number}]"));
        Run("ffmpeg", ["-v", "error", .. parts.SelectMany(part => new[] { "-i", part }), "-filter_complex", $"{rests}{order}concat=n={parts.Length}:v=0:a=1", target]);
    }

    private static double LoudnessOf(string path) => Run(
            "ffmpeg", "-v", "error", "-i", path,
            "-af", $"{Clear},adelay=400,apad=pad_dur=0.5,ebur128=metadata=1,ametadata=print:key=lavfi.r128.M:file=-", "-f", "null", "-")
        .Split('\n')
        .Where(line => line.Contains(".M="))
        .Max(line => double.Parse(line.Split('=')[1], CultureInfo.InvariantCulture));

    private static string Number(double value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    private static string Run(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new InvalidOperationException($"{program} failed: {string.Join(' ', arguments)}");
    }
}

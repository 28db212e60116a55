using System.Diagnostics;
using System.Runtime.InteropServices;
using Lumenwise.Engine.Sound;
using Lumenwise.Speaking;

namespace Lumenwise.Voice;

/// <summary>Records lines into a folder of sounds.</summary>
internal sealed class Studio(Cast cast, string models, string folder)
{
    private const int Quality = 4;
    private const double HighestPeak = 0.891; // -1 dB, as it is heard in the end

    // In seconds. A little less than the silence after the last sound.
    private const double Rest = 0.1;
    private const double Fade = 0.01;

    private readonly Lazy<Performer> performer = new(() => new Performer(models));

    private readonly Recordings recordings = new(folder);

    public bool Has(Line line) => recordings.Has(line);

    public void Record(Line line)
    {
        if (!cast.People.TryGetValue(line.Speaker, out var person))
            throw new InvalidDataException($"nobody is cast as \"{line.Speaker}\": add them to cast.json");

        var sound = performer.Value.Speak(line.Text, person);
        if (sound.Length == 0)
            throw new InvalidDataException($"\"{line.Text}\" can't be said");

        if (Has(line))
            sound = AsLongAs(Recording.FromOgg(() => File.ReadAllBytes(FileOf(line)))!.Length, sound);

        var part = $"{FileOf(line)}.part";
        Directory.CreateDirectory(Path.GetDirectoryName(part)!);
        var top = Finish.Peak;
        for (var attempt = 0; attempt < 4; attempt++) // OGG adds a little to peaks
        {
            Write(Finish.Limited(sound, top), part, line);
            var peak = Recording.FromOgg(() => File.ReadAllBytes(part))!.Samples.Result.Max(sample => Math.Abs((int)sample)) / (double)short.MaxValue;
            if (peak <= HighestPeak)
                break;

            top *= HighestPeak * 0.99 / peak;
        }

        File.Move(part, FileOf(line), overwrite: true);
    }

    /// <summary>
    /// Takes as long as the recording that it replaces, if the silence at its end can make up for the difference. The model plans in steps of 25 ms,
    /// and processors round differently.
    /// </summary>
    internal static float[] AsLongAs(double seconds, float[] sound)
    {
        var length = (int)Math.Round(seconds * Finish.Rate);
        if (Math.Abs(length - sound.Length) > Rest * Finish.Rate)
            return sound; // it is spoken in another way now

        var fitting = new float[length];
        sound.AsSpan(0, Math.Min(length, sound.Length)).CopyTo(fitting);
        for (var left = 0; left < Math.Min(length, Fade * Finish.Rate); left++)
            fitting[length - 1 - left] *= (float)(left / (Fade * Finish.Rate));
        return fitting;
    }

    private static void Write(float[] sound, string file, Line line)
    {
        using var process = Process.Start(new ProcessStartInfo("ffmpeg",
        [
            "-v", "error", "-f", "f32le", "-ar", $"{Finish.Rate}", "-ac", "1", "-i", "-",
            "-metadata", $"ARTIST={line.Speaker}", "-metadata", $"TITLE={HeardText.Of(line.Text)}",
            "-c:a", "libvorbis", "-q:a", $"{Quality}", "-fflags", "+bitexact", "-flags:a", "+bitexact", "-f", "ogg", "-y", file,
        ]) { RedirectStandardInput = true })!;
        process.StandardInput.BaseStream.Write(MemoryMarshal.AsBytes<float>(sound));
        process.StandardInput.Close();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new IOException("ffmpeg could not write it");
    }

    private string FileOf(Line line) => recordings.FileOf(line);
}

/*
 * Turns a text into 16-bit samples with the flite library, or gives null where that library or its
 * voice is not installed. Speak lets one caller in at a time, and the first one also loads the
 * voice.
 */
using System.Runtime.InteropServices;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Speaks with the voice of the recorded lines, where the system has flite (Debian: libflite1).</summary>
internal static unsafe partial class Flite
{
    public const int SampleRate = 16000;

    private static readonly Lock oneAtATime = new();
    /// <summary>
    /// A failed load is remembered too: each later call meets the same exception, and Speak answers
    /// null again.
    /// </summary>
    private static readonly Lazy<nint> voice = new(() => flite_init() == 0 ? register_cmu_us_rms(null) : 0);

    public static SpokenSound? Speak(string text)
    {
        try
        {
            lock (oneAtATime)
            {
                var wave = flite_text_to_wave(text, voice.Value);
                // The length counts samples of two bytes: one second is 16000 samples, or 32000
                // bytes. They are copied because the next line frees the original.
                var samples = new Span<byte>((void*)wave->First, wave->Length * sizeof(short)).ToArray();
                delete_wave(wave);
                return new SpokenSound(samples, SampleRate);
            }
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Mirrors the library's own struct, so the order and sizes of the fields must stay.
    /// </summary>
    private readonly record struct Wave(nint Type, int Rate, int Length, int Channels, nint First);

    [LibraryImport("libflite.so.1")]
    private static partial int flite_init();

    [LibraryImport("libflite_cmu_us_rms.so.1", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint register_cmu_us_rms(string? folder);

    [LibraryImport("libflite.so.1", StringMarshalling = StringMarshalling.Utf8)]
    private static partial Wave* flite_text_to_wave(string text, nint voice);

    [LibraryImport("libflite.so.1")]
    private static partial void delete_wave(Wave* wave);
}

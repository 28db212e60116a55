using System.Buffers.Binary;
using System.Runtime.InteropServices;
using NVorbis;

namespace Lumenwise.Engine.Sound;

/// <summary>A sound that was recorded: a spoken line as a rule.</summary>
public sealed class Recording : Clip
{
    private readonly Func<byte[]> make;

    private Recording(int rate, int channels, long length, Func<byte[]> make) =>
        (Rate, Channels, Length, this.make) = (rate, channels, (double)length / rate, make);

    public override double Length { get; }
    public override int Rate { get; }
    public override int Channels { get; }

    /// <summary>
    /// Looks at the first and the last page of an OGG file; none if there is no file. It is read again whenever it is to be heard, on a worker: all that is
    /// ever said would fill the memory.
    /// </summary>
    public static Recording? FromOgg(Func<byte[]?> read)
    {
        const int channelsAt = 39, rateAt = 40, lengthAt = 6; // the first two in the file, the last one in its last page

        if (read() is not { } file)
            return null;

        var lastPage = file.AsSpan().LastIndexOf("OggS"u8);
        if (lastPage <= rateAt || !file.AsSpan(29).StartsWith("vorbis"u8) || file.Length < lastPage + lengthAt + sizeof(long))
            throw new InvalidDataException("This is no OGG file with a sound in it.");

        return new Recording(
            BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(rateAt)),
            file[channelsAt],
            BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(lastPage + lengthAt)),
            () => Decode(read()!));
    }

    /// <summary>Takes a WAV file with samples of 16 bits, or bare samples of this rate.</summary>
    public static Recording FromPcm(ReadOnlySpan<byte> bytes, int rate)
    {
        var channels = 1;
        if (bytes.StartsWith("RIFF"u8))
            bytes = SkipHeader(bytes, ref rate, ref channels);
        var samples = bytes[..(bytes.Length / sizeof(short) * sizeof(short))].ToArray();
        return new Recording(rate, channels, samples.Length / sizeof(short) / channels, () => samples);
    }

    protected override byte[] Make() => make();

    private static byte[] Decode(byte[] file)
    {
        using var reader = new VorbisReader(new MemoryStream(file), closeOnDispose: true);
        var bytes = new byte[reader.TotalSamples * reader.Channels * sizeof(short)];
        var samples = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
        var part = new float[reader.SampleRate * reader.Channels];
        for (int at = 0, count; (count = reader.ReadSamples(part, 0, part.Length)) > 0; at += count)
            for (var i = 0; i < count && at + i < samples.Length; i++)
                samples[at + i] = (short)(Math.Clamp(part[i], -1, 1) * short.MaxValue);

        return bytes;
    }

    // Such files come from a service while a child talks to it: what their header claims is not to be trusted.
    private static ReadOnlySpan<byte> SkipHeader(ReadOnlySpan<byte> file, scoped ref int rate, scoped ref int channels)
    {
        const int headLength = 8;

        for (var rest = file[Math.Min(12, file.Length)..]; rest.Length >= headLength;)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            var (isSound, isFormat) = (rest.StartsWith("data"u8), rest.StartsWith("fmt "u8));
            rest = rest[headLength..];
            var body = rest[..(int)Math.Min(length, rest.Length)];
            if (isSound)
                return body[..(body.Length / (2 * channels) * 2 * channels)];

            if (isFormat && body.Length >= 16)
            {
                (channels, rate) = (BinaryPrimitives.ReadUInt16LittleEndian(body[2..]), BinaryPrimitives.ReadInt32LittleEndian(body[4..]));
                if (BinaryPrimitives.ReadUInt16LittleEndian(body[14..]) != 16 || channels is not (1 or 2) || rate is < 1000 or > 200_000)
                    throw new InvalidDataException("This WAV file is of a kind that can't be played.");
            }

            rest = rest[(int)Math.Min(length + (length & 1), rest.Length)..];
        }

        return [];
    }
}

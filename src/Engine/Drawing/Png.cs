/*
 * Turns Pixels into PNG bytes and back. Write takes the premultiplied opacity out of the colours,
 * stores each row as differences, packs the rows into one zlib stream and wraps it in chunks with
 * checksums. TryRead goes the other way: Read walks the chunks and gathers the packed data, then
 * Unpack undoes the row filters and premultiplies again. No state is kept between calls.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Lumenwise.Engine.Drawing;

/// <summary>Pixels in PNG files: 8 bits for each colour, with opacity where something shows through.</summary>
public static class Png
{
    private const byte Rgb = 2;
    private const byte Rgba = 6;
    private const int LongestSide = 4096; // no picture that the game keeps is as large, and a small file can claim any size

    private static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    public static void Write(Pixels pixels, Stream file)
    {
        // A single point that isn't solid makes all points take 4 bytes instead of 3.
        var hasOpacity = Array.Exists(pixels.Colours, static colour => colour.A < 255);
        // Bytes 10 to 12 stay 0: the standard packing and filters, and no interlacing.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, pixels.Width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), pixels.Height);
        (header[8], header[9]) = (8, hasOpacity ? Rgba : Rgb);

        var data = new MemoryStream();
        // The packer must be closed before data is read below, as only then its last bytes are
        // written.
        using (var packed = new ZLibStream(data, CompressionLevel.Optimal, leaveOpen: true))
            for (var y = 0; y < pixels.Height; y++)
                packed.Write(Row(pixels.Colours.AsSpan(y * pixels.Width, pixels.Width), hasOpacity));

        file.Write(Signature);
        WriteChunk(file, "IHDR"u8, header);
        WriteChunk(file, "IDAT"u8, data.ToArray());
        WriteChunk(file, "IEND"u8, []);
    }

    /// <summary>None if there is no such file, or no whole one of this kind.</summary>
    public static Pixels? TryRead(string path)
    {
        // A cut file ends here too: a slice past its end throws an ArgumentException, and packed
        // data that stops early an EndOfStreamException, which is an IOException.
        try
        {
            return File.Exists(path) ? Read(HeldFiles.Read(() => File.ReadAllBytes(path))) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>None if it is of another kind. Throws if it is not whole.</summary>
    private static Pixels? Read(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith(Signature))
            return null;

        // The content of all IDAT chunks is joined, since together they hold one zlib stream.
        var (width, height, size, data) = (0, 0, 0, new MemoryStream());
        for (var rest = file[Signature.Length..]; ;)
        {
            // A chunk is its length, 4 bytes of kind, the content and a checksum, so 13 bytes of
            // content take 25.
            var length = BinaryPrimitives.ReadInt32BigEndian(rest);
            var kind = rest.Slice(4, 4);
            var content = rest.Slice(8, length);
            if (Checksum(rest.Slice(4, length + 4)) != BinaryPrimitives.ReadUInt32BigEndian(rest[(length + 8)..]))
                throw new InvalidDataException();

            if (kind.SequenceEqual("IHDR"u8))
            {
                (width, height) = (BinaryPrimitives.ReadInt32BigEndian(content), BinaryPrimitives.ReadInt32BigEndian(content[4..]));
                // Bytes for each point; 0 stands for a depth, colour type or interlacing that
                // Unpack can't read.
                size = (content[8], content[9], content[12]) switch { (8, Rgb, 0) => 3, (8, Rgba, 0) => 4, _ => 0 };
                if (size == 0 || width is < 1 or > LongestSide || height is < 1 or > LongestSide)
                    return null;
            }
            else if (kind.SequenceEqual("IDAT"u8))
                data.Write(content);
            else if (kind.SequenceEqual("IEND"u8))
                break;
            // Chunks of other kinds are passed over, once their checksum holds.
            rest = rest[(length + 12)..];
        }

        data.Position = 0;
        return Unpack(data, new Pixels(width, height), size);
    }

    private static Pixels Unpack(Stream data, Pixels pixels, int size)
    {
        using var unpacked = new ZLibStream(data, CompressionMode.Decompress);
        // Each row begins with the number of its filter. Above the first row all counts as 0.
        var (row, above) = (new byte[pixels.Width * size + 1], new byte[pixels.Width * size + 1]);
        for (var y = 0; y < pixels.Height; y++)
        {
            unpacked.ReadExactly(row);
            for (var i = 1; i < row.Length; i++)
            {
                // Bytes to the left are already restored, as the row is worked through in place.
                // The first point has none, so 0 stands in.
                var (left, corner) = i > size ? (row[i - size], above[i - size]) : ((byte)0, (byte)0);
                // Sums wrap at 256: a stored 10 after a left 250 gives 4.
                row[i] += row[0] switch
                {
                    0 => 0,
                    1 => left,
                    2 => above[i],
                    3 => (byte)((left + above[i]) / 2),
                    4 => Nearest(left, above[i], corner),
                    _ => throw new InvalidDataException(),
                };
            }

            for (var x = 0; x < pixels.Width; x++)
            {
                var point = row.AsSpan(1 + x * size, size);
                var opacity = size == 4 ? point[3] : 255;
                // Premultiplied as Pixels wants it: 200 at opacity 128 becomes 100.
                pixels.Colours[y * pixels.Width + x] = new Color(point[0] * opacity / 255, point[1] * opacity / 255, point[2] * opacity / 255, opacity);
            }

            (row, above) = (above, row);
        }

        return pixels;
    }

    /// <summary>Each byte as the difference to the point before: even ground then takes no room.</summary>
    private static byte[] Row(ReadOnlySpan<Color> colours, bool hasOpacity)
    {
        var size = hasOpacity ? 4 : 3;
        var row = new byte[colours.Length * size + 1];
        // Filter 1, which Unpack undoes by adding the left byte.
        row[0] = 1;
        for (var x = 0; x < colours.Length; x++)
        {
            var (now, before) = (Plain(colours[x]), x == 0 ? default : Plain(colours[x - 1]));
            var at = 1 + x * size;
            (row[at], row[at + 1], row[at + 2]) = ((byte)(now.R - before.R), (byte)(now.G - before.G), (byte)(now.B - before.B));
            if (hasOpacity)
                row[at + 3] = (byte)(now.A - before.A);
        }

        return row;
    }

    /// <summary>
    /// Undoes premultiplying, with rounding: 100 at opacity 128 gives 199. Opacity 0 would divide
    /// by zero, and a channel above its opacity would pass 255 without the cap.
    /// </summary>
    private static Color Plain(Color colour) => colour.A is 0 or 255
        ? colour
        : new Color(Math.Min(255, colour.R * 255 / colour.A), Math.Min(255, colour.G * 255 / colour.A), Math.Min(255, colour.B * 255 / colour.A), colour.A);

    /// <summary>The one of the three that is nearest to what they foretell.</summary>
    private static byte Nearest(byte left, byte above, byte corner)
    {
        // They foretell left + above - corner. For 10, 20 and 12 that is 18, with distances 8, 2
        // and 6, so above wins. On a tie left goes before above, and above before corner; the
        // format demands this order.
        var (toLeft, toAbove, toCorner) = (Math.Abs(above - corner), Math.Abs(left - corner), Math.Abs(left + above - 2 * corner));
        return toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner;
    }

    private static void WriteChunk(Stream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        // The checksum covers kind and content, but not the length.
        byte[] told = [.. kind, .. content];
        file.Write(told);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(told));
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        // CRC-32 as PNG uses it, lowest bit first, with all bits turned over at the start and end.
        var sum = uint.MaxValue;
        foreach (var one in bytes)
        {
            sum ^= one;
            for (var bit = 0; bit < 8; bit++)
                sum = sum >> 1 ^ ((sum & 1) == 0 ? 0 : 0xedb88320);
        }

        return ~sum;
    }
}

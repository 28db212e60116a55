/*
 * Checks that pictures survive being written as PNG and read again, and that broken or oversized
 * files give null. Written() makes the bytes, and Read() passes bytes to Png.TryRead through a
 * temporary file. Chunk() builds files by hand where a test needs exact control over the content.
 */
using System.IO.Compression;

namespace Lumenwise.Tests;

public sealed class PngTests
{
    [Theory]
    [InlineData(255)]
    [InlineData(128)]
    public void A_picture_comes_back_as_it_was(int opacity)
    {
        var chance = new Random(1);
        var picture = new Pixels(7, 5);
        // Next() excludes its upper bound, so no channel exceeds the opacity, as in premultiplied
        // colours. At 128 the way through the file may round, hence the tolerance of 1 below.
        for (var i = 0; i < picture.Colours.Length; i++)
            picture.Colours[i] = new Color(chance.Next(opacity + 1), chance.Next(opacity + 1), chance.Next(opacity + 1), opacity);

        var read = Read(Written(picture))!;

        Assert.Equal((7, 5), (read.Width, read.Height));
        Assert.All(picture.Colours.Zip(read.Colours), pair => Assert.True(
            Math.Abs(pair.First.R - pair.Second.R) <= 1 && Math.Abs(pair.First.G - pair.Second.G) <= 1 && Math.Abs(pair.First.B - pair.Second.B) <= 1 && pair.First.A == pair.Second.A));
    }

    [Fact]
    public void What_is_not_whole_is_no_picture()
    {
        var whole = Written(new Pixels(20, 20));

        Assert.Null(Read([]));
        Assert.Null(Read("no picture"u8.ToArray()));
        Assert.All(Enumerable.Range(0, whole.Length), length => Assert.Null(Read(whole[..length])));
        // One turned bit must be noticed wherever it lies, checksums included.
        Assert.All(Enumerable.Range(0, whole.Length), at => Assert.Null(Read([.. whole[..at], (byte)(whole[at] ^ 4), .. whole[(at + 1)..]])));
        Assert.Null(Png.TryRead("/nowhere/picture.png"));
    }

    [Fact]
    public void A_small_file_cannot_fill_the_memory()
    {
        const long most = 100 << 20;
        byte[] size = [0, 0, 64, 0, 0, 0, 64, 0, 8, 2, 0, 0, 0]; // 16,384 points across and down
        byte[] file = [0x89, .. "PNG\r\n\x1a\n"u8, .. Chunk("IHDR"u8, size), .. Chunk("IEND"u8, [])];

        // Counts what this thread allocates, even if it is collected again; the promised
        // 268,435,456 points would take about 805 million bytes at three each.
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(Read(file));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, most);
    }

    /// <summary>Other programs put each row into numbers in a way of its own.</summary>
    [Fact]
    public void Rows_of_every_kind_are_read()
    {
        // The first number of each row names its filter, the rest are differences. For red: 10 as
        // it is; 5 + 0 from the left; 1 + 5 from above; 2 + half of 0 + 6; 3 + 5, the neighbour
        // that Paeth picks.
        byte[] rows = [0, 10, 20, 30, 1, 5, 5, 5, 2, 1, 1, 1, 3, 2, 2, 2, 4, 3, 3, 3]; // one point each
        var data = new MemoryStream();
        using (var packed = new ZLibStream(data, CompressionLevel.Fastest, leaveOpen: true))
            packed.Write(rows);
        byte[] size = [0, 0, 0, 1, 0, 0, 0, 5, 8, 2, 0, 0, 0];

        var read = Read([0x89, .. "PNG\r\n\x1a\n"u8, .. Chunk("IHDR"u8, size), .. Chunk("IDAT"u8, data.ToArray()), .. Chunk("IEND"u8, [])]);

        Assert.Equal([10, 5, 6, 5, 8], read!.Colours.Select(colour => (int)colour.R));
    }

    /// <summary>
    /// The length counts the content alone, but the checksum covers the kind too. Both are written
    /// with the highest byte first.
    /// </summary>
    private static byte[] Chunk(ReadOnlySpan<byte> kind, byte[] content)
    {
        byte[] told = [.. kind, .. content];
        var zip = new MemoryStream(); // it knows the same checksum
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = archive.CreateEntry("chunk").Open())
            entry.Write(told);

        return [.. Number((uint)content.Length), .. told, .. Number(new ZipArchive(zip).Entries[0].Crc32)];

        static byte[] Number(uint number) => [(byte)(number >> 24), (byte)(number >> 16), (byte)(number >> 8), (byte)number];
    }

    private static Pixels? Read(byte[] file)
    {
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, file);
        var read = Png.TryRead(path);
        File.Delete(path);
        return read;
    }

    private static byte[] Written(Pixels picture)
    {
        var file = new MemoryStream();
        Png.Write(picture, file);
        return file.ToArray();
    }
}

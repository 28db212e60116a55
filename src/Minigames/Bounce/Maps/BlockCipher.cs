/*
 * Encrypts and decrypts byte arrays block by block; each plain block is first XORed with the
 * cipher block before it, the first one with start. The constructor expands the key once into
 * round keys, which EncryptBlock uses forwards and DecryptBlock backwards. Both ways need the same
 * key, block size and start, and start must have at least blockSize bytes.
 */
using System.Collections.Immutable;
using System.Security.Cryptography;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>The cipher Rijndael with blocks of 16, 24 or 32 bytes, each mixed with the one before. .NET has it only with the shortest ones.</summary>
public sealed class BlockCipher
{
    private const int Rows = 4;

    private static readonly ImmutableArray<byte> box = MakeBox();
    /// <summary>
    /// The reverse of box, so it must stand below it: static fields are filled in the order of the
    /// text.
    /// </summary>
    private static readonly ImmutableArray<byte> back = [.. Enumerable.Range(0, 256).Select(value => (byte)box.IndexOf((byte)value))];

    private readonly int blockSize;
    private readonly ImmutableArray<int> shifts;
    private readonly byte[][] roundKeys;

    /// <param name="key">16, 24 or 32 bytes.</param>
    public BlockCipher(byte[] key, int blockSize)
    {
        this.blockSize = blockSize;
        // How many columns each row moves. In blocks of eight columns the last two rows go one
        // further.
        shifts = blockSize == 32 ? [0, 1, 3, 4] : [0, 1, 2, 3];
        // One key before the rounds and one for each: 32 / 4 + 7 = 15 keys make 14 rounds.
        roundKeys = Expand(key, Math.Max(key.Length, blockSize) / Rows + 7);
    }

    /// <summary>Fills the last block up: each byte added tells how many they are.</summary>
    public byte[] Encrypt(byte[] plain, byte[] start)
    {
        // From 1 to blockSize, never 0: with blocks of 32, a text of 40 bytes gets 24 more and one
        // of 32 gets a whole block, so Decrypt has a count to read.
        var missing = blockSize - plain.Length % blockSize;
        byte[] all = [.. plain, .. Enumerable.Repeat((byte)missing, missing)];
        ReadOnlySpan<byte> before = start;
        for (var at = 0; at < all.Length; at += blockSize)
        {
            var block = all.AsSpan(at, blockSize);
            Add(block, before);
            EncryptBlock(block);
            before = block;
        }

        return all;
    }

    /// <exception cref="CryptographicException">With another key it was enciphered, or not at all.</exception>
    public byte[] Decrypt(byte[] cipher, byte[] start)
    {
        if (cipher.Length == 0 || cipher.Length % blockSize != 0)
            throw new CryptographicException("The last block isn't whole.");

        var all = cipher.ToArray();
        for (var at = 0; at < all.Length; at += blockSize)
        {
            var block = all.AsSpan(at, blockSize);
            DecryptBlock(block);
            // Taken from cipher, since in all the block before has already become plain.
            Add(block, at == 0 ? start : cipher.AsSpan(at - blockSize, blockSize));
        }

        var added = all[^1];
        if (added == 0 || added > blockSize || all.AsSpan(all.Length - added).ContainsAnyExcept(added))
            throw new CryptographicException("The key doesn't fit.");

        return all[..^added];
    }

    private void EncryptBlock(Span<byte> block)
    {
        Add(block, roundKeys[0]);
        for (var round = 1; round < roundKeys.Length; round++)
        {
            Exchange(block, box);
            Shift(block, 1);
            if (round < roundKeys.Length - 1)
                Mix(block, [2, 3, 1, 1]);
            Add(block, roundKeys[round]);
        }
    }

    private void DecryptBlock(Span<byte> block)
    {
        for (var round = roundKeys.Length - 1; round > 0; round--)
        {
            Add(block, roundKeys[round]);
            // These factors undo 2, 3, 1, 1. The round that EncryptBlock leaves unmixed, its last,
            // comes first here.
            if (round < roundKeys.Length - 1)
                Mix(block, [14, 11, 13, 9]);
            Shift(block, -1);
            Exchange(block, back);
        }

        Add(block, roundKeys[0]);
    }

    private byte[][] Expand(byte[] key, int count)
    {
        var words = key.Chunk(Rows).ToList();
        var (own, all) = (words.Count, blockSize / Rows * count);
        byte constant = 1;
        for (var i = own; i < all; i++)
        {
            // A copy, or the changes below would spoil the word before.
            var word = words[i - 1].ToArray();
            if (i % own == 0)
            {
                word = [.. word[1..].Append(word[0]).Select(value => box[value])];
                word[0] ^= constant;
                constant = Double(constant);
            }
            else if (own > 6 && i % own == Rows)
                Exchange(word, box);

            Add(word, words[i - own]);
            words.Add(word);
        }

        return [.. words.Take(all).SelectMany(word => word).Chunk(blockSize)];
    }

    private static void Add(Span<byte> block, ReadOnlySpan<byte> other)
    {
        for (var i = 0; i < block.Length; i++)
            block[i] ^= other[i];
    }

    private static void Exchange(Span<byte> block, ImmutableArray<byte> by)
    {
        foreach (ref var value in block)
            value = by[value];
    }

    // A block stands in columns of four.
    private void Shift(Span<byte> block, int way)
    {
        Span<byte> old = stackalloc byte[blockSize];
        block.CopyTo(old);
        var columns = blockSize / Rows;
        // Adding columns keeps the index from falling below zero when way is -1. With 32 bytes and
        // way 1, byte 3 (column 0, row 3) comes from column 4, that is old[19].
        for (var i = 0; i < blockSize; i++)
            block[i] = old[(i / Rows + way * shifts[i % Rows] + columns) % columns * Rows + i % Rows];
    }

    private static void Mix(Span<byte> block, ReadOnlySpan<byte> by)
    {
        Span<byte> old = stackalloc byte[Rows];
        for (var column = 0; column < block.Length; column += Rows)
        {
            block.Slice(column, Rows).CopyTo(old);
            // Each row has the factors turned one place further: 2, 3, 1, 1 for row 0, then 1, 2,
            // 3, 1 for row 1.
            for (var row = 0; row < Rows; row++)
            {
                byte sum = 0;
                for (var i = 0; i < Rows; i++)
                    sum ^= Times(old[i], by[(i - row + Rows) % Rows]);
                block[column + row] = sum;
            }
        }
    }

    /// <summary>
    /// Brings the result back to eight bits: 0x80 becomes 0x100 ^ 0x11b = 0x1b.
    /// </summary>
    private static byte Double(byte value) => (byte)(value << 1 ^ (value >= 0x80 ? 0x11b : 0));

    private static byte Times(byte value, byte by)
    {
        byte product = 0;
        // XORs the doubled values for which by has a bit set: 5 times 3 is 5 ^ 10 = 15.
        for (; by > 0; by >>= 1, value = Double(value))
            if ((by & 1) != 0)
                product ^= value;
        return product;
    }

    /// <summary>Each value's inverse, with its bits mixed.</summary>
    private static ImmutableArray<byte> MakeBox()
    {
        var values = new byte[256];
        for (var value = 0; value < 256; value++)
        {
            byte inverse = 0;
            // Found by trial. 0 has no inverse and stays 0, which gives 0x63 in the box.
            for (var i = 1; i < 256 && value > 0 && inverse == 0; i++)
                if (Times((byte)value, (byte)i) == 1)
                    inverse = (byte)i;
            values[value] = (byte)(inverse ^ Turned(inverse, 1) ^ Turned(inverse, 2) ^ Turned(inverse, 3) ^ Turned(inverse, 4) ^ 0x63);
        }

        return [.. values];

        static byte Turned(byte value, int bits) => (byte)(value << bits | value >> 8 - bits);
    }
}

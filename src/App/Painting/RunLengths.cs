namespace Lumenwise.App.Painting;

/// <summary>Packs texels. Drawings have large plain areas: a tenth of the room is enough for those that wait to be seen.</summary>
internal static class RunLengths
{
    // Shorter ones would take as much room as their texels.
    private const int Shortest = 4;

    /// <summary>
    /// Each piece begins with its length. The lowest bit tells whether one texel follows, for all of it, or every single one.
    /// The texels are overwritten: what is packed never reaches those that are still to come, if one place before them is free.
    /// </summary>
    public static uint[] Pack(Span<uint> placeAndTexels)
    {
        var all = placeAndTexels;
        var (count, mixed, at) = (0, 1, 1);
        while (at < all.Length)
        {
            var texel = all[at];
            var length = all[at..].IndexOfAnyExcept(texel);
            if (length < 0)
                length = all.Length - at;
            if (length >= Shortest)
            {
                PutMixed(all[mixed..at], all);
                all[count++] = (uint)length << 1 | 1;
                all[count++] = texel;
                mixed = at + length;
            }

            at += length;
        }

        PutMixed(all[mixed..], all);
        return all[..count].ToArray();

        void PutMixed(Span<uint> piece, Span<uint> packed)
        {
            if (piece.IsEmpty)
                return;

            piece.CopyTo(packed[(count + 1)..]);
            packed[count] = (uint)piece.Length << 1;
            count += piece.Length + 1;
        }
    }

    public static void Unpack(ReadOnlySpan<uint> packed, Span<uint> texels)
    {
        while (!packed.IsEmpty)
        {
            var length = (int)(packed[0] >> 1);
            var isPlain = (packed[0] & 1) == 1;
            if (isPlain)
                texels[..length].Fill(packed[1]);
            else
                packed.Slice(1, length).CopyTo(texels);
            packed = packed[(isPlain ? 2 : length + 1)..];
            texels = texels[length..];
        }
    }
}

/*
 * Sends made-up texels through packing and unpacking and demands them back unchanged, with runs
 * that are single, long or mixed.
 */
using Lumenwise.App.Painting;

namespace Lumenwise.Tests.App;

public sealed class RunLengthsTests
{
    /// <param name="lengths">How many equal texels follow each other, again and again.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(900)]
    [InlineData(1, 1, 5)]
    [InlineData(4, 1)]
    [InlineData(3, 4, 1, 200, 2)]
    public void Texels_come_out_as_they_went_in(params int[] lengths)
    {
        uint[] texels = [.. Enumerable.Range(0, 99).SelectMany(i => Enumerable.Repeat((uint)i * 0x01030507, lengths[i % lengths.Length]))];

        var unpacked = new uint[texels.Length];
        // The 0 in front is not expected back: the target has room for the texels alone.
        RunLengths.Unpack(RunLengths.Pack([0, .. texels]), unpacked);

        Assert.Equal(texels, unpacked);
    }
}

/*
 * Reads JSON records as positions, each wrapped in a list of its own, and checks that a damaged
 * record makes the whole list null.
 */
namespace Lumenwise.Tests;

public sealed class PlaceRecordTests
{
    /// <summary>
    /// Unknown members are passed over; 1e99 is a valid JSON number but beyond the range of a
    /// float.
    /// </summary>
    [Theory]
    [InlineData("""{"x":4,"y":2.5,"z":-1}""", true)]
    [InlineData("""{"X":4,"Y":2.5,"Z":-1}""", true)]
    [InlineData("""{"x":4,"y":2.5,"z":-1,"length":{"whole":5},"kind":"place"}""", true)]
    [InlineData("null", false)]
    [InlineData("[4,2.5,-1]", false)]
    [InlineData("\"4, 2.5, -1\"", false)]
    [InlineData("""{"x":"4","y":2.5,"z":-1}""", false)]
    [InlineData("""{"x":null,"y":2.5,"z":-1}""", false)]
    [InlineData("""{"x":4,"y":1e99,"z":-1}""", false)]
    [InlineData("""{"x":4,"y":{"y":2.5},"z":-1}""", false)]
    public void A_place_is_read_or_its_record_is_damaged(string place, bool isWhole) =>
        Assert.Equal(isWhole ? [new Vector3(4, 2.5f, -1)] : null, Records.Read<List<Vector3>>($"[{place}]"));
}

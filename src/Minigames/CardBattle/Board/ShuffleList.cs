/*
 * Shuffles a list in place: each step swaps a random entry of the first n into their last place,
 * then leaves it there.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Board;

public static class ShuffleList
{
    public static void ShuffleCards<T>(List<T> list)
    {
        for (var n = list.Count; n > 1;)
        {
            var k = Run.Current.Random.Next(n--);
            (list[k], list[n]) = (list[n], list[k]);
        }
    }
}

namespace Lumenwise.Engine.Drawing;

/// <summary>Keeps a list in the order of painting, in every frame and without garbage.</summary>
internal static class Sorting
{
    /// <summary>Of two with the same key the one that came first stays first.</summary>
    public static void InsertBy<T, TKey>(this List<T> sorted, T item, Func<T, TKey> keyOf) where TKey : IComparable<TKey>
    {
        var place = sorted.Count;
        while (place > 0 && keyOf(sorted[place - 1]).CompareTo(keyOf(item)) > 0)
            place--;
        sorted.Insert(place, item);
    }
}

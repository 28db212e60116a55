namespace Lumenwise.Minigames.WordWheel.Board;

public static class MyCollections
{
    /// <summary>Puts a mixed copy in the place of the list.</summary>
    public static void shuffle<T>(ref List<T> list)
    {
        if (list.Count == 0)
            return;

        var (chance, mixed) = (Run.Current.Random, new List<T>());
        foreach (var item in list)
            mixed.Insert(chance.Next(Math.Max(1, mixed.Count)), item);

        // By now the first one is always the last: nothing was ever put behind it.
        var first = list[0];
        mixed.Remove(first);
        mixed.Insert(chance.Next(Math.Max(1, mixed.Count)), first);
        list = mixed;
    }
}

namespace Lumenwise.Engine;

public static class Chance
{
    /// <summary>One of them. There must be one.</summary>
    public static T Pick<T>(this Random random, IReadOnlyList<T> list) => list[random.Next(list.Count)];
}

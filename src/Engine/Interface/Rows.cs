namespace Lumenwise.Engine.Interface;

/// <summary>Rows, tiles or places on a panel: a copy of one template for each thing that there is.</summary>
public static class Rows
{
    /// <summary>Puts a copy there for each thing, and nothing else.</summary>
    public static void Fill<T>(this GameObject holder, GameObject template, IEnumerable<T> things, Action<GameObject, T> dress)
    {
        holder.Clear();
        foreach (var thing in things)
            dress(template.Copy(holder), thing);
    }

    /// <summary>Adds copies until there are so many.</summary>
    public static void FillUp(this GameObject holder, GameObject template, int count)
    {
        while (holder.Children.Length < count)
            template.Copy(holder);
    }

    public static void Clear(this GameObject holder)
    {
        foreach (var row in holder.Children)
            row.Destroy();
    }
}

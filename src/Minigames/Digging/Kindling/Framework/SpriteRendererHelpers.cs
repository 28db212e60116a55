namespace Corvane.Kindling.Framework;

/// <summary>Changes all that is seen of an object. A figure has one order for all of it.</summary>
public static class SpriteRendererHelpers
{
    public static void AddOrder(GameObject obj, int order)
    {
        if (obj.Get<Figure>() is { } figure)
        {
            figure.order += order;
            return;
        }

        if (obj.Get<Picture>() is { } picture)
            picture.order += order;
        foreach (var child in obj.Children)
            if (child.Shown)
                AddOrder(child, order);
    }

    /// <summary>As wide as the widest of its pictures, and as high as the highest.</summary>
    public static Vector2 GetSize(GameObject obj)
    {
        var size = obj.Get<Picture>()?.WorldBounds.Size ?? Vector2.Zero;
        foreach (var child in obj.Children)
            if (child.Shown)
                size = Vector2.Max(size, GetSize(child));
        return size;
    }

    public static void SetColor(GameObject obj, Color color)
    {
        obj.Get<Picture>()?.colour = color;
        foreach (var child in obj.Children)
            if (child.Shown)
                SetColor(child, color);
    }
}

namespace Lumenwise.Adventure.Screens;

/// <summary>On a part of the interface that hangs over the picture for a while: names and signs of the place keep clear of it, and of what hangs on it.</summary>
public sealed class ScreenCover : Component
{
    /// <summary>In view points, y down.</summary>
    public Box InView
    {
        get
        {
            if (!Object.IsActive || Object.Canvas is not { } canvas)
                return default;

            var whole = Find(Object, canvas);
            foreach (var part in Object.Children)
                if (part.IsActive)
                    whole = whole.With(Find(part, canvas));
            return whole;
        }
    }

    private static Box Find(GameObject part, Canvas canvas)
    {
        var box = part.Frame?.Box ?? default;
        var (one, other) = (canvas.ToView(part.WorldPlace.Outward(box.Min)), canvas.ToView(part.WorldPlace.Outward(box.Max)));
        return new Box(Vector2.Min(one, other), Vector2.Max(one, other));
    }
}

namespace Lumenwise.Adventure.Screens;

/// <summary>On a part of the interface that hangs over the picture: names and signs of the place keep clear of it, and of what hangs on it.</summary>
public sealed class ScreenCover : Component
{
    private static readonly PerRun<List<ScreenCover>> covers = new(() => []);

    /// <summary>It lies on the lower edge: nothing gives way to below it.</summary>
    public bool isLow;

    /// <summary>In view points, y down.</summary>
    public Box InView
    {
        get
        {
            if (Object is not { IsActive: true, Frame: { } frame })
                return default;

            var whole = frame.InView;
            foreach (var part in Object.Children)
                if (part is { IsActive: true, Frame: { } its })
                    whole = whole.With(its.InView);
            return whole;
        }
    }

    /// <summary>The nearest place below all that hangs there: its upper edge, in view points. As it is, if nothing does.</summary>
    public static float FindFree(Box place)
    {
        for (var i = 0; i < covers.Value.Count; i++)
            if (covers.Value[i] is { isLow: false, InView: var cover } && cover.Size.Y > 0 && cover.Meets(place))
            {
                var step = new Vector2(0, cover.Max.Y - place.Min.Y + 1);
                place = new Box(place.Min + step, place.Max + step);
                i = -1; // below this one may hang another
            }

        return place.Min.Y;
    }

    /// <summary>Whether something on the lower edge lies over this place.</summary>
    public static bool Hides(Box place)
    {
        foreach (var cover in covers.Value)
            if (cover is { isLow: true, InView: var low } && low.Size.Y > 0 && low.Meets(place))
                return true;

        return false;
    }

    protected override void OnEnabled() => covers.Value.Add(this);
    protected override void OnDisabled() => covers.Value.Remove(this);
}

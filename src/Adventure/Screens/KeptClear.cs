namespace Lumenwise.Adventure.Screens;

/// <summary>On a sign in the place itself, such as an arrow: no name of a thing lies on it if there is room elsewhere.</summary>
public sealed class KeptClear : Component
{
    private static readonly PerRun<List<KeptClear>> signs = new(() => []);

    /// <summary>In units, with all its ways.</summary>
    public Vector2 size = Vector2.One;
    public Vector2 offset;

    public static bool Meets(Box place)
    {
        foreach (var sign in signs.Value)
            if (sign.Object.IsActive && Box.Around(sign.offset, sign.size).In(sign.Object.WorldPlace).Meets(place))
                return true;

        return false;
    }

    protected override void OnEnabled() => signs.Value.Add(this);
    protected override void OnDisabled() => signs.Value.Remove(this);
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The frame of the picture on the wall. It glows when one of its pieces is carried about.</summary>
public sealed class MuralHandler : Component
{
    /// <summary>Seconds.</summary>
    public float tweenDuration = 0.5f;

    public Color tweenColor = Color.White;

    private Picture? muralFrameSpriteRenderer;

    /// <summary>None where there is no such picture.</summary>
    public static Picture? MuralFrameSpriteRenderer
    {
        get => Newest?.muralFrameSpriteRenderer;
        set => Newest?.muralFrameSpriteRenderer = value;
    }

    public static float TweenDuration => Newest?.tweenDuration ?? 0;
    public static Color TweenColor => Newest?.tweenColor ?? Color.White;

    private static MuralHandler? Newest => Run.Current.Newest<MuralHandler>();

    protected override void OnCreated() => muralFrameSpriteRenderer = Object.Get<Picture>();
}

/*
 * Checks in each frame whether the item in hand is a piece of the picture, and touches the colour
 * tween only when that answer changes. The static members go through the newest handler, with
 * fallbacks when there is none.
 */
using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The frame of the picture on the wall. It glows while the player holds one of its pieces.</summary>
public sealed class MuralHandler : Component
{
    /// <summary>Seconds.</summary>
    public float tweenDuration = 0.5f;

    public Color tweenColor = Color.White;

    private bool isCalling;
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

    protected override void OnFrame()
    {
        var hasPiece = Run.Story.IsItemInHand && HandableItem.KindOf(Run.Story.ItemInHand).IsPieceOfPicture;
        // Leaving before isCalling is updated keeps a change pending while there is no picture, so
        // the glow still starts once one is set.
        if (hasPiece == isCalling || muralFrameSpriteRenderer is not { } frame)
            return;

        isCalling = hasPiece;
        frame.Object.StopTweens();
        // A stopped tween can leave the colour halfway, so it goes back to white first.
        frame.colour = Color.White;
        if (hasPiece)
            frame.TweenColour(tweenColor, tweenDuration).Yoyo();
    }
}

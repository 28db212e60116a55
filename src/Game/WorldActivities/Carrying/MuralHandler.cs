/*
 * Checks in each frame what the story has in the player's hand, lays a Glow over the frame's
 * picture when a piece comes into it, and removes that when the piece is gone. The static members
 * ask the newest handler, so LyingItem can pulse a thing that has a snap place in the same colour
 * and time.
 */
using Lumenwise.Adventure.Screens;

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The frame of the picture on the wall. It glows while the player holds one of its pieces.</summary>
public sealed class MuralHandler : Component
{
    private const float Brightest = 0.35f;

    /// <summary>Seconds.</summary>
    public float tweenDuration = 0.5f;

    public Color tweenColor = Color.White;

    private Glow? glow;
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
        // IsItemInHand comes first because KindOf needs an item that the table knows.
        var hasPiece = Run.Story.IsItemInHand && HandableItem.KindOf(Run.Story.ItemInHand).IsPieceOfPicture;
        // Goes on only at a change: with a piece held and a glow there, both sides are true and no
        // second glow is added.
        if (hasPiece == glow is not null || muralFrameSpriteRenderer is not { } frame)
            return;

        if (hasPiece)
        {
            glow = Object.Add(new Glow { picture = frame, order = frame.order, colour = tweenColor.Fade(0) });
            glow.TweenColour(tweenColor.Fade(Brightest), tweenDuration).Eased(Ease.InOutSine).Yoyo();
        }
        else
        {
            glow!.Remove();
            glow = null;
        }
    }
}

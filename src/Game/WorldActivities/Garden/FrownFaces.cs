/*
 * Adds to Frown a face that belongs to a TickleTree and is used up by its first smile. Begin must
 * come first, as it sets the tree that SmilesBefore and Smile rely on.
 */
namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A frown on a tree. When it was held long enough it turns into a smile, and goes.</summary>
public sealed class FrownFaces : Frown
{
    private const double SmileTime = 0.5;
    private const double PopTime = 0.2;

    public required Art smiley;

    private TickleTree? tree;

    protected override int SmilesBefore => tree!.FrownCount;

    internal void Begin(TickleTree owner)
    {
        tree = owner;
        FrownFaceToggle(true);
    }

    protected override void Smile()
    {
        Face.art = smiley;
        // The fade to endColor may still be running and would tint the smiley.
        Face.StopTweens();
        Face.colour = Color.White;
        Object.Scale = new Vector3(startScaleValue);
        Object.TweenScale(initialScaleValue, SmileTime / 2).Eased(Ease.OutBack);
        Run.Log.Write("frowny deleted");
        Start(Go());
        tree!.FrownCount++;
    }

    /// <summary>
    /// The smile grows for 0.25 seconds, stays until 0.5, then shrinks for 0.2 and is destroyed.
    /// </summary>
    private IEnumerator<Wait> Go()
    {
        yield return Wait.Seconds(SmileTime);
        Object.TweenScale(0, PopTime).Eased(Ease.InBack).Then(Object.Destroy);
    }
}

namespace Delvework;

/// <summary>What was dug out hops, and flies to the sign that counts it. Stands on the camera.</summary>
public sealed class FoundThings : Component
{
    // Over the knight's head: before it, he would have no face while he finds gold.
    private const float Hop = 0.95f;
    private const double HopTime = 0.16;
    private const double FlyTime = 0.45;
    private const float LastSize = 0.45f;

    /// <summary>Where they fly to.</summary>
    public required GameObject goal;

    public required Pool pool;
    public required GameObject template;

    public void Take(Art art, Vector3 place)
    {
        var thing = pool.Take(template, Vector3.Zero);
        thing.Get<Picture>()!.art = art;
        thing.WorldPosition = place;
        thing.Scale = Vector3.One;
        thing.TweenPosition(thing.Position + new Vector3(0, Hop, 0), HopTime).Eased(Ease.OutSine).Then(() =>
        {
            thing.TweenScale(LastSize, FlyTime).Eased(Ease.InSine);
            thing.TweenPosition(goal.Position, FlyTime).Eased(Ease.InSine).Then(() => thing.Shown = false);
        });
    }
}

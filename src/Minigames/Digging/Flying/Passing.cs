namespace Corvane.Flying;

/// <summary>What is below it goes by, and comes again from above: so it looks as if one flew over it.</summary>
public sealed class Passing : Component
{
    /// <summary>From where a thing comes to where it goes, around this object.</summary>
    public float height = 14.4f;

    /// <summary>Units in a second.</summary>
    public float speed = 1;

    protected override void OnFrame()
    {
        var way = speed * (float)Run.Clock.FrameTime;
        foreach (var thing in Object.Children)
        {
            var y = thing.Position.Y - way;
            thing.Position = thing.Position with { Y = y < -height / 2 ? y + height : y };
        }
    }
}

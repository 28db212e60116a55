namespace Lumenwise.Engine.Drawing;

/// <summary>
/// Everything drawn below its object stands together: nothing else gets in between. The parts' orders count only among themselves.
/// Of two figures with one order and one z, the one that stands lower in the picture is nearer.
/// </summary>
public sealed class Figure : Component
{
    // So little that any z counts more.
    private const float DepthOfGround = 1e-3f;

    /// <summary>Among all that is drawn in the world.</summary>
    public int order;

    /// <summary>Its drawing looks to the left. Most look to the right.</summary>
    public bool isDrawnLeft;

    /// <summary>Of all its parts. 0 can't be seen.</summary>
    public float opacity = 1;

    private Color flash;
    private double flashEnd;
    private Drawn? shadow;

    /// <summary>Which way it looks now. To turn round, it is mirrored.</summary>
    public bool LooksLeft
    {
        get => Object.Scale.X < 0 != isDrawnLeft;
        set
        {
            if (value != LooksLeft)
                Object.Scale *= new Vector3(-1, 1, 1);
        }
    }

    /// <summary>The colour that all of it has for a moment.</summary>
    internal Color? Flashing => Run.Clock.RealTime < flashEnd ? flash : null;

    private bool IsHeadDown => Object.WorldPlace is var place && place.Scale.Y * MathF.Cos(MathHelper.ToRadians(place.Turn)) < 0;

    internal float Depth => Object.WorldPosition.Z + Object.WorldPosition.Y * DepthOfGround;

    /// <summary>The number of its oldest part in this frame.</summary>
    internal int Age { get; set; }

    /// <summary>Its depth in this frame.</summary>
    internal float DepthNow { get; set; }

    /// <summary>In which its age and depth were found out.</summary>
    internal long Frame { get; set; }

    /// <summary>Fills its outline with one colour for so many real seconds, as if it were hit.</summary>
    public void Flash(Color colour, double seconds = 0.1) => (flash, flashEnd) = (colour, Run.Clock.RealTime + seconds);

    /// <summary>The same for those who call by name.</summary>
    [Callable]
    public void FlashWhite() => Flash(Color.White);

    protected override void OnCreated() => shadow = Object.Find("shadow")?.Get<Drawn>();

    // It would lie in the air above somebody who hangs or stands on his head.
    protected internal override void OnLateFrame()
    {
        if (shadow.Exists())
            shadow.Enabled = !IsHeadDown;
    }
}

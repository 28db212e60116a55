namespace Corvane.SimpleGameUI;

/// <summary>Lets a page go by from below to above, again and again.</summary>
public sealed class ScrollBoxAutoScroll : Component
{
    public required ScrollBox scrollBox;

    /// <summary>In a second.</summary>
    public float speed = 1;

    private bool hasBegun;

    protected override void OnFrame()
    {
        if (scrollBox.contentHeight <= 0)
            return;

        var page = scrollBox.content;
        if (!hasBegun || page.Position.Y > scrollBox.contentHeight)
            page.Position = page.Position with { Y = -scrollBox.Size.Y };
        hasBegun = true;
        if (!scrollBox.vertical)
            speed = 0;
        page.WorldPosition += new Vector3(0, speed * (float)Run.Clock.FrameTime, 0);
    }
}

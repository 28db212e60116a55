namespace Lumenwise.Platformer.Map;

/// <summary>A button that is tinted with all that lies on it.</summary>
public sealed class TQTargetGraphButton : Button
{
    public WidgetColours colors = new();

    private readonly WidgetTint tint = new();

    protected override void OnLateFrame() => tint.Follow(this, colors);
}

/// <summary>The same for what is on or off.</summary>
public sealed class TQTargetGraphToggle : Toggle
{
    public WidgetColours colors = new();

    private readonly WidgetTint tint = new();

    protected override void OnLateFrame() => tint.Follow(this, colors);
}

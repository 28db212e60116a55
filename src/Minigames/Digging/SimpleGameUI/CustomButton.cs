namespace Corvane.SimpleGameUI;

/// <summary>A button that is tinted with all that lies on it.</summary>
public sealed class CustomButton : Button
{
    public WidgetColours colors = new();

    private readonly WidgetTint tint = new();

    protected override void OnLateFrame() => tint.Follow(this, colors);
}

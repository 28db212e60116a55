/*
 * Fades what is drawn on a widget towards the colour of its state. `Follow` goes one step per
 * call, so it has to be called in each frame; `now` holds the tint reached so far, and once that
 * is the goal a call changes nothing.
 */
namespace Lumenwise.Game.MinigameKit;

/// <summary>Tints a widget and everything on it, softly.</summary>
public sealed class WidgetTint
{
    private List<(Drawn Drawn, Color Own)>? graphics;
    private Vector4 now;

    public void Follow(Widget widget, WidgetColours colors)
    {
        // The order decides: focus goes before hover, but off and pressed go before focus.
        var tint = widget.State switch
        {
            WidgetState.Off => colors.disabled,
            WidgetState.Pressed => colors.pressed,
            _ when widget.Run.Focus.Widget == widget => colors.selected,
            WidgetState.Hover => colors.highlighted,
            _ => colors.normal,
        };
        var goal = tint.ToVector4() * colors.colorMultiplier;
        if (graphics is not null && now == goal)
            return;

        var left = Vector4.Distance(now, goal);
        var step = colors.fadeDuration > 0 ? (float)widget.Run.Clock.RealFrameTime / colors.fadeDuration : 1;
        // The first call jumps to the goal. Later, 0.02 s of a 0.1 s fade make a step of 0.2: a
        // distance of 0.8 shrinks to 0.6.
        now = graphics is null || left <= step ? goal : Vector4.Lerp(now, goal, step / left);
        // Own colours are read once, before the first tint, so tints don't pile up; what is added
        // later stays untinted.
        graphics ??= [.. widget.Object.Branch().SelectMany(thing => thing.Components.OfType<Drawn>()).Select(drawn => (drawn, drawn.colour))];
        foreach (var (drawn, own) in graphics)
            drawn.colour = new Color(own.ToVector4() * now);
    }
}

/// <summary>What the pictures' own colours are multiplied with, in each state of a widget.</summary>
public sealed class WidgetColours
{
    public Color normal = Color.White;
    public Color highlighted = Color.White;
    public Color pressed = Color.White;
    public Color selected = Color.White;
    public Color disabled = Color.White;
    public float colorMultiplier = 1;

    /// <summary>Real seconds from one to the next.</summary>
    public float fadeDuration = 0.1f;
}

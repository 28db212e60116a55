using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Interface;

public enum WidgetState { Rest, Hover, Pressed, Off }

/// <summary>Something to tap, also with keys. What stands after it on its object, and all below, moves with its face.</summary>
public abstract class Widget : Image
{
    private const float FadeWhenOff = 0.5f;

    /// <summary>Under the mouse, and when a key would press it.</summary>
    public Art? hover;

    public Art? pressed;

    /// <summary>While it can't be used; without one it fades.</summary>
    public Art? off;

    /// <summary>Around it when a key would press it, if <see cref="hover"/> doesn't tell.</summary>
    public Art? ring;

    /// <summary>How far its face goes down when pressed, in view points.</summary>
    public float sink;

    public bool isInteractive = true;

    /// <summary>Heard when it is tapped.</summary>
    public Clip? sound;

    private bool isUnderMouse;
    private Touch? touch;

    /// <summary>Told of the Escape key while it has the focus, in place of the way back.</summary>
    public Action? Cancelled { get; set; }

    /// <summary>Whether it answers now: it and all groups around it.</summary>
    public bool CanBeUsed => isInteractive && AllGroups(static group => group.isInteractive);

    public WidgetState State =>
        !CanBeUsed ? WidgetState.Off
        : touch is { Phase: not TouchPhase.Ended } && !Run.Input.HasOnlyRested(touch) && Run.Pointing.HolderOf(touch.Finger) == Object && IsUnder(touch) ? WidgetState.Pressed
        : isUnderMouse || Run.Focus.IsShownOn(this) ? WidgetState.Hover
        : WidgetState.Rest;

    // A group may have gone out of reach since the finger came down.
    private bool TakesTouches => AllGroups(static group => group.takesTouches);

    internal float Sunk => sink != 0 && State == WidgetState.Pressed ? sink : 0;

    protected override Art? Shown => State switch
    {
        WidgetState.Off => off ?? art,
        WidgetState.Pressed => pressed ?? art,
        WidgetState.Hover => hover ?? art,
        _ => art,
    };

    protected override Color Tint => off is null && !CanBeUsed ? colour.Fade(colour.A / 255f * FadeWhenOff) : colour;

    /// <summary>What a finger lifted on it does, or a key.</summary>
    internal void Tap()
    {
        if (!Run.Focus.Counts(Object))
            return;

        Run.Sound.Play(sound);
        OnTap();
    }

    /// <summary>A finger was lifted on it, or a key pressed it.</summary>
    protected virtual void OnTap() { }

    /// <summary>Keys go to it from now on.</summary>
    protected internal virtual void OnFocus() { }

    /// <summary>A key went down while it had the focus. True if it took the key.</summary>
    protected internal virtual bool OnKey(Keys key, Controls controls) => false;

    /// <summary>A letter was typed while it had the focus.</summary>
    protected internal virtual void OnLetter(char letter) { }

    protected internal override void OnPress(Touch touch)
    {
        this.touch = touch;
        Run.Focus.MoveTo(CanBeUsed ? this : null, byKey: false);
    }

    // Of several fingers the first one counts that is lifted. A hand that has only rested there is no tap.
    protected internal override void OnRelease(Touch touch)
    {
        if (this.touch is null || Run.Input.HasOnlyRested(touch) || !CanBeUsed || !TakesTouches || !IsUnder(touch) || IsCovered(touch))
            return;

        this.touch = null;
        Tap();
    }

    // A finger that moved as it tapped is gone when it is lifted: no button may stay lit for it.
    protected internal override void OnHover(bool isOver) => isUnderMouse = isOver && Run.Input.Touches.Count == 0;

    protected internal override void Paint(Pen pen)
    {
        if (ring is not null && Run.Focus.IsShownOn(this))
            Patches.Stretch(pen, ring, Bounds, Bounds, Color.White);
        base.Paint(pen);
    }

    protected override void OnDisabled() => isUnderMouse = false;

    /// <summary>Where a touch is, as its object sees it.</summary>
    protected Vector2 PlaceOf(Touch touch) => Object.Frame?.FromView(touch.At) ?? default;

    // Or it has only slipped over the border.
    private bool IsUnder(Touch touch) => Bounds.Contains(PlaceOf(touch)) || touch.IsInPlace && Object.Frame is { } frame && Bounds.Contains(frame.FromView(touch.StartedAt));

    // Another screen may have come over its own since the finger came down. What only flies past there takes no tap.
    private bool IsCovered(Touch touch) => Run.Pointing.Find(touch.At)?.Canvas is { } canvas && canvas != Object.Canvas;

    /// <summary>Whether each group around it allows that.</summary>
    private bool AllGroups(Func<Group, bool> allow)
    {
        for (var around = Object; around is not null; around = around.Parent)
            if (around.Get<Group>() is { IsRunning: true } group && !allow(group))
                return false;

        return true;
    }
}

using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Interface;

/// <summary>Choices on a wheel without end, seen through a window: a finger rolls it, or buttons that call <see cref="Next"/> and <see cref="Previous"/>.</summary>
public sealed class Wheel : Widget
{
    /// <summary>How many choices there are on either side of the chosen one.</summary>
    private const int Beside = 2;

    private const float Speed = 14;

    public List<Choice> choices = [];

    /// <summary>The number of the chosen one.</summary>
    public int value;

    /// <summary>The picture in front of it, and what that shows.</summary>
    public Image? housing;

    public Art? look;

    /// <summary>In front of all of it, when a key would roll it.</summary>
    public GameObject? mark;

    /// <summary>Where the chosen one is seen. Its mask hides the others.</summary>
    public required GameObject lens;

    /// <summary>A label, a sign, or both.</summary>
    public required GameObject chosen;

    /// <summary>Where those beside it are seen, too.</summary>
    public GameObject? rim;

    public GameObject? row;

    /// <summary>View points from one choice to the next.</summary>
    public float lensStep = 70;

    public float rimStep = 64;

    /// <summary>It rolls to the side.</summary>
    public bool goesAcross;

    // In choices, and on and on: after the last one comes the first.
    private float at;
    private int goal;
    private bool isRolled;
    private float? placed;

    /// <summary>Told of every change, with the number of the new choice.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Set, it stands there at once.</summary>
    public int Value
    {
        get => value;
        set
        {
            at = goal = value;
            Tell();
        }
    }

    /// <summary>None while there is nothing to choose from.</summary>
    public Choice? Chosen => choices.ElementAtOrDefault(value);

    [Callable]
    public void Next() => Roll(goal + 1);

    [Callable]
    public void Previous() => Roll(goal - 1);

    protected internal override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        isRolled = false;
    }

    protected internal override void OnDrag(Touch touch)
    {
        isRolled |= !touch.IsInPlace;
        if (!isRolled || !CanBeUsed)
            return;

        var moved = PlaceOf(touch) - Object.Frame!.FromView(touch.At - touch.Moved);
        at += goesAcross ? -moved.X / lensStep : moved.Y / rimStep;
    }

    protected internal override void OnRelease(Touch touch)
    {
        if (isRolled)
            Roll((int)MathF.Round(at));
        else if (CanBeUsed && !Run.Input.HasOnlyRested(touch)) // the one that was touched
            Roll(goal + Math.Clamp((int)MathF.Round(goesAcross ? PlaceOf(touch).X / lensStep : -PlaceOf(touch).Y / rimStep), -1, 1));
        isRolled = false;
    }

    protected internal override bool OnKey(Keys key, Controls controls)
    {
        var (more, less) = goesAcross ? (Keys.Right, Keys.Left) : (Keys.Down, Keys.Up);
        if (key != more && key != less)
            return false;

        Roll(goal + (key == more ? 1 : -1));
        return true;
    }

    protected override void OnEnabled()
    {
        if (look is not null)
            housing?.art = look;
        lens.FillUp(chosen, 2 * Beside + 1);
        if (row is not null)
            rim?.FillUp(row, 2 * Beside + 1);
        at = goal = value;
        placed = null;
        Place();
    }

    protected internal override void OnLateFrame()
    {
        if (!isRolled)
            at = MathF.Abs(goal - at) < 0.01f ? goal : at + (goal - at) * Math.Min(1, Speed * (float)Run.Clock.RealFrameTime);
        Place();
        mark?.Shown = Run.Focus.IsShownOn(this);
    }

    private void Roll(int to)
    {
        if (sound is not null && to != goal)
            Run.Sound.Play(sound);
        goal = to;
        Tell();
    }

    private void Tell()
    {
        var next = Around(goal);
        if (next == value)
            return;

        value = next;
        Changed?.Invoke(next);
    }

    private void Place()
    {
        if (at == placed)
            return;

        placed = at;
        Place(lens, lensStep);
        if (rim is not null)
            Place(rim, rimStep);
    }

    private void Place(GameObject window, float step)
    {
        var middle = (int)MathF.Round(at);
        foreach (var (i, shown) in window.Children.Index())
        {
            var number = middle + i - Beside;
            var way = (number - at) * step;
            shown.Position = goesAcross ? new Vector3(way, 0, 0) : new Vector3(0, -way, 0);
            shown.Shown = choices.Count > 0;
            Choice.Show(choices.ElementAtOrDefault(Around(number)), shown);
        }
    }

    private int Around(int number) => choices.Count == 0 ? 0 : (number % choices.Count + choices.Count) % choices.Count;
}

using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Interface;

/// <summary>A number that a finger or code sets. One that nobody can use is a meter.</summary>
public class Slider : Widget
{
    private const int KeySteps = 10;
    private const float Hair = 0.04f; // of its length: whoever stops so near an end means the end

    public float min;
    public float max = 1;
    public float value;
    public bool isWhole;

    /// <summary>The side where its least value is.</summary>
    public FillFrom from;

    /// <summary>Lies on the track, as far as the value goes.</summary>
    public Art? bar;

    public Color barColour = Color.White;

    /// <summary>Lies on the end of the bar.</summary>
    public Art? knob;

    public Color knobColour = Color.White;

    /// <summary>From either end of the frame to where the knob's middle stops, in view points.</summary>
    public float end;

    /// <summary>So much of the track lies below something else, from where its least value is: the bar begins behind that. In view points.</summary>
    public float covered;

    /// <summary>Told of every change, with the new value.</summary>
    public List<MethodCall> run = [];

    private bool isHeld;

    /// <summary>Told after <see cref="run"/>.</summary>
    public Action<float>? Changed { get; set; }

    /// <summary>Always within its bounds.</summary>
    public float Value
    {
        get => Fit(value);
        set
        {
            var next = Fit(value);
            if (next == this.value)
                return;

            this.value = next;
            foreach (var call in run)
                call.Make(Object, (double)next);
            Changed?.Invoke(next);
        }
    }

    /// <summary>0 at its least value, 1 at its greatest.</summary>
    public float Share => max == min ? 0 : (Value - min) / (max - min);

    /// <summary>For those who call by name.</summary>
    [Callable]
    public void Set(float next) => Value = next;

    // Most that can't be used are meters: they show a number, so they don't fade.
    protected override Color Tint => colour;

    private float Near => Math.Max(end, covered);
    private bool IsUpright => from is FillFrom.Bottom or FillFrom.Top;

    protected internal override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        var (box, place) = (Bounds.Without(margin), PlaceOf(touch));
        isHeld = IsUpright ? place.Y >= box.Min.Y && place.Y <= box.Max.Y : place.X >= box.Min.X && place.X <= box.Max.X; // a sign beside the track is no end of it
        OnDrag(touch);
    }

    protected internal override void OnDrag(Touch touch)
    {
        if (!CanBeUsed || !isHeld)
            return;

        var way = Way(PlaceOf(touch));
        Value = way < Hair ? min : way > 1 - Hair ? max : min + way * (max - min);
    }

    protected internal override bool OnKey(Keys key, Controls controls)
    {
        var (more, less) = from switch
        {
            FillFrom.Right => (Keys.Left, Keys.Right),
            FillFrom.Bottom => (Keys.Up, Keys.Down),
            FillFrom.Top => (Keys.Down, Keys.Up),
            _ => (Keys.Right, Keys.Left),
        };
        if (key != more && key != less)
            return false;

        var step = isWhole ? 1 : (max - min) / KeySteps;
        Value += key == more ? step : -step;
        return true;
    }

    protected internal override void Paint(Pen pen)
    {
        base.Paint(pen);
        var box = Bounds.Without(margin);
        var length = IsUpright ? box.Size.Y : box.Size.X;
        var full = length <= 0 ? 0 : (Near + Share * (length - Near - end)) / length;
        if (bar is not null && Share > 0)
            Patches.Stretch(pen, bar, box, from.Share(box, knob is null && Share >= 1 ? 1 : full), Mix(barColour));
        if (knob is null)
            return;

        var far = from is FillFrom.Right or FillFrom.Top ? 1 - full : full;
        var at = IsUpright ? new Vector2(box.Middle.X, box.Min.Y + far * length) : new Vector2(box.Min.X + far * length, box.Middle.Y);
        pen.Draw(knob, new Box(at + knob.Box.Min, at + knob.Box.Max), Mix(knobColour));
    }

    private Color Mix(Color own) => own.Fade(own.A / 255f * Tint.A / 255f);

    /// <summary>How far along the track a point is.</summary>
    private float Way(Vector2 point)
    {
        var box = Bounds.Without(margin);
        var (at, least, length) = IsUpright ? (point.Y, box.Min.Y, box.Size.Y) : (point.X, box.Min.X, box.Size.X);
        var way = from is FillFrom.Right or FillFrom.Top ? least + length - at : at - least;
        return (way - Near) / Math.Max(length - Near - end, 1);
    }

    private float Fit(float wanted)
    {
        var whole = isWhole ? MathF.Round(wanted) : wanted;
        return Math.Clamp(whole, Math.Min(min, max), Math.Max(min, max));
    }
}

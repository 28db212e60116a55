using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Interface;

/// <summary>A line to write in. The label on its object shows what is written.</summary>
public class InputLine : Widget
{
    private const char Secret = '•';
    private const double Blink = 0.5;
    private const float HintStrength = 0.6f;
    private const float CaretHeight = 1.4f;

    public string text = "";

    /// <summary>What stands there while nothing is written.</summary>
    public string hint = "";

    /// <summary>In letters; 0 for as many as one likes.</summary>
    public int maxLength;

    public bool isPassword;

    /// <summary>What is too long goes on below, and Enter begins a new line.</summary>
    public bool wraps;

    /// <summary>While somebody writes here.</summary>
    public Art? now;

    /// <summary>While <see cref="isDone"/>.</summary>
    public Art? done;

    public Art? caret;

    /// <summary>What stands here has been accepted.</summary>
    public bool isDone;

    // Between which letters the next one comes, and where the marked ones begin or end.
    private int at;
    private int markedFrom;
    private Vector4? free;
    private string secrets = "";

    /// <summary>Told of every change, with the new text, while it is being written. Whoever is told may rewrite it.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Told when Enter ends the writing. Where it <see cref="wraps"/>, that never happens.</summary>
    public Action<string>? Entered { get; set; }

    private static Color Marking => Colours.Of(0xffd873ff);

    public string Text
    {
        get => text;
        set
        {
            var next = maxLength > 0 && value.Length > maxLength ? value[..(maxLength - (char.IsSurrogatePair(value, maxLength - 1) ? 1 : 0))] : value;
            if (next == text)
                return;

            text = next;
            (at, markedFrom) = (Math.Min(at, text.Length), Math.Min(markedFrom, text.Length));
            Changed?.Invoke(text);
        }
    }

    public bool IsBeingWritten => Run.Focus.Widget == this;

    protected override Art? Shown => IsBeingWritten ? now ?? base.Shown : isDone ? done ?? base.Shown : base.Shown;

    private string Secrets => secrets.Length == text.Length ? secrets : secrets = new string(Secret, text.Length);

    /// <summary>Begins to write at the end of the line.</summary>
    [Callable]
    public void Write() => Run.Focus.MoveTo(this);

    protected internal override void OnFocus() => at = markedFrom = text.Length;

    protected internal override void OnPress(Touch touch)
    {
        base.OnPress(touch);
        at = markedFrom = Find(touch);
    }

    protected internal override void OnDrag(Touch touch) => at = Find(touch);

    protected internal override void OnLetter(char letter)
    {
        // An emoji comes in two halves, or not at all.
        var isLost = char.IsLowSurrogate(letter) && (at == 0 || !char.IsHighSurrogate(text[at - 1]));
        if (!isLost && (wraps || letter != '\n'))
            Replace(letter.ToString());
    }

    protected internal override bool OnKey(Keys key, Controls controls)
    {
        var marks = controls.IsEitherHeld(Keys.LeftShift, Keys.RightShift);
        switch (key)
        {
            case Keys.Left:
                Go(Beside(-1), marks);
                return true;
            case Keys.Right:
                Go(Beside(1), marks);
                return true;
            case Keys.Up or Keys.Down when wraps:
                Go(Below(key == Keys.Up ? -1 : 1), marks);
                return true;
            case Keys.Home or Keys.Up:
                Go(0, marks);
                return true;
            case Keys.End or Keys.Down:
                Go(text.Length, marks);
                return true;
            case Keys.A when controls.IsEitherHeld(Keys.LeftControl, Keys.RightControl) && !controls.IsEitherHeld(Keys.LeftAlt, Keys.RightAlt): // both are AltGr on Windows, and a letter
                (markedFrom, at) = (0, text.Length);
                return true;
            case Keys.Back or Keys.Delete:
                if (at == markedFrom)
                    Go(Beside(key == Keys.Back ? -1 : 1), marks: true);
                Replace("");
                return true;
            case Keys.Enter when wraps:
                Replace("\n");
                return true;
            case Keys.Enter:
                Run.Focus.MoveTo(null);
                Entered?.Invoke(text);
                return true;
            case Keys.Escape when Cancelled is null:
                Run.Focus.MoveTo(null);
                return true;
            default:
                return key is not (Keys.Tab or Keys.Escape); // whatever else is typed here is no command
        }
    }

    protected internal override void OnLateFrame()
    {
        if (Object.Get<Label>() is not { } label)
            return;

        var isHinting = text == "" && !IsBeingWritten;
        label.text = isHinting ? hint : isPassword ? Secrets : text;
        label.colour = label.colour.Fade(isHinting ? HintStrength : 1);
        (label.isPlain, label.wraps, label.align) = (true, wraps, Align.Left);
        label.margin = free ??= label.margin;
        if (!IsBeingWritten)
            return;

        // What is too long slides away to the left, or up, so that its writer sees what he writes.
        var (place, room) = (PlaceOf(label, at), Bounds.Without(label.margin));
        if (wraps)
            label.margin.Y -= Math.Max(0, room.Min.Y - place.Y + LineOf(label) / 2);
        else
            label.margin.X -= Math.Max(0, place.X - room.Max.X);
    }

    protected internal override void Paint(Pen pen)
    {
        base.Paint(pen);
        if (!IsBeingWritten || Object.Get<Label>() is not { } label)
            return;

        var room = Bounds.Without(free ?? label.margin); // what has slid out of it isn't seen
        if (at != markedFrom)
            foreach (var letter in label.Layout.Letters)
                if (letter.Index >= Math.Min(at, markedFrom) && letter.Index < Math.Max(at, markedFrom) && letter.Box is var box && box.Meets(room))
                    pen.Draw(null, new Box(Vector2.Max(box.Min, room.Min), Vector2.Min(box.Max, room.Max)), Marking);
        if (caret is not null && Run.Clock.RealTime % (2 * Blink) < Blink)
            pen.Draw(caret, Box.Around(PlaceOf(label, at), caret.Size * (label.size * CaretHeight / caret.Size.Y)), Color.White);
    }

    /// <summary>The place between two letters where a new one would come.</summary>
    private static Vector2 PlaceOf(Label label, int index)
    {
        if (label.text is { Length: > 0 })
            return label.Layout.PlaceBefore(index);

        var room = label.Bounds.Without(label.margin);
        return new Vector2(room.Min.X, label.rise == Rise.Top ? room.Max.Y - LineOf(label) / 2 : room.Middle.Y);
    }

    private static float LineOf(Label label) => label.size * label.lineHeight;

    private int Find(Touch touch) => text != "" && Object.Get<Label>() is { } label ? Math.Min(label.Layout.ItemAt(PlaceOf(touch)), text.Length) : 0;

    /// <summary>The letter that stands so many lines below.</summary>
    private int Below(int lines) => text != "" && Object.Get<Label>() is { } label ? label.Layout.ItemAt(PlaceOf(label, at) - new Vector2(0, lines * LineOf(label))) : 0;

    /// <summary>The place behind the next letter, or before the last one. An emoji is one letter, and two characters.</summary>
    private int Beside(int way)
    {
        var first = way < 0 ? at - 2 : at;
        return at + (first >= 0 && first + 1 < text.Length && char.IsSurrogatePair(text, first) ? 2 * way : way);
    }

    private void Go(int to, bool marks)
    {
        at = Math.Clamp(to, 0, text.Length);
        if (!marks)
            markedFrom = at;
    }

    /// <summary>Writes over what is marked. What would make the line too long is refused.</summary>
    private void Replace(string letters)
    {
        var (first, end) = (Math.Min(at, markedFrom), Math.Max(at, markedFrom));
        var next = text[..first] + letters + text[end..];
        if (maxLength > 0 && next.Length + (letters is [var letter] && char.IsHighSurrogate(letter) ? 1 : 0) > Math.Max(maxLength, text.Length))
            return;

        at = markedFrom = first + letters.Length;
        Text = next;
    }
}

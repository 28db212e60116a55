namespace Lumenwise.Game.SpellLearning.Quiz;

public enum ResponseType { Correct, InCorrect }

/// <summary>An answer to choose. Whoever asks listens to <see cref="Picked"/>.</summary>
public sealed class OptionsObjectData : Component
{
    private const float PickedScale = 1.1f;
    private const double PickTime = 0.1;
    private const double PulseTime = 1;

    /// <summary>Beside a text that stands alone, in view points.</summary>
    private const float Side = 30;

    public required Button optionButton;
    public required Label answerOptionText;

    /// <summary>How it looks once it was picked, and once it is judged.</summary>
    public Art? chosen;

    public Art? right;
    public Art? wrong;

    /// <summary>Reads it aloud, if somebody listens to <see cref="Heard"/>.</summary>
    public Button? ear;

    public Image? mark;
    public Art? markRight;
    public Art? markWrong;
    public Color tweenedTextColor = Colours.Of(0x24798aff);

    /// <summary>Its place, where a quiz tells it.</summary>
    public string optionIndex = "";

    public string OptionsText { get; set; } = "";
    public ResponseType Response { get; set; }

    public Action<OptionsObjectData>? Picked { get; set; }

    public Action<OptionsObjectData>? Heard { get; set; }

    public void OptionButtonSelected()
    {
        Lock(chosen);
        Object.TweenScale(new Vector3(PickedScale, PickedScale, 1), PickTime).Yoyo(2);
        Picked?.Invoke(this);
    }

    /// <summary>Shows whether it is right: it turns teal and hops, or it turns to stone and shakes its head.</summary>
    public void Judge()
    {
        var isRight = Response == ResponseType.Correct;
        Lock(isRight ? right : wrong);
        if (mark is not null)
        {
            mark.art = isRight ? markRight : markWrong;
            mark.Object.Shown = true;
        }

        if (isRight)
            Object.TweenY(Object.Position.Y + 16, 0.18).Yoyo(2);
        else
            Object.Shake(new Vector2(14, 0), 0.45, swings: 9, randomness: 0);
    }

    /// <summary>Stands there as the right answer, as wide as its place, and pulses.</summary>
    public void CorrectAnswerTween()
    {
        Lock(right);
        Object.Frame!.Size = Object.Parent!.Frame!.Size;
        answerOptionText.margin = answerOptionText.margin with { X = Side, Z = Side };
        answerOptionText.TweenColour(tweenedTextColor, PulseTime).Eased(Ease.Linear).Yoyo();
    }

    protected override void OnEnabled()
    {
        optionButton.Clicked = OptionButtonSelected;
        ear?.Clicked = () => Heard?.Invoke(this);
    }

    protected override void OnDisabled()
    {
        optionButton.Clicked = null;
        ear?.Clicked = null;
    }

    protected override void OnFirstFrame()
    {
        answerOptionText.text = OptionsText.Replace("<br>", "");
        ear?.Object.Shown = Heard is not null;
    }

    private void Lock(Art? look)
    {
        optionButton.isInteractive = false;
        optionButton.off = look;
    }
}

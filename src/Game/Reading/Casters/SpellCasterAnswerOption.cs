namespace Lumenwise.Game.Reading.Casters;

/// <summary>A word that fits into the sentence, or doesn't. Whoever asks listens to <see cref="Picked"/>.</summary>
public sealed class SpellCasterAnswerOption : Component
{
    private const float PickedScale = 1.2f;
    private const double PickTime = 0.1;

    public required Label answerText;

    // How it looks while it lies in the sentence, and once it is judged.
    public required Art chosen;
    public required Art right;
    public required Art wrong;

    private (Art? Face, Art? Hover) usual;

    /// <summary>Its place in the row.</summary>
    public int AnswerIndex { get; set; }

    public string Answertext { get => answerText.text ?? ""; set => answerText.text = value; }

    /// <summary>Its key.</summary>
    public string Displaytext { get; set; } = "";

    public Button AnswerButton => Object.Get<Button>()!;

    public Action<SpellCasterAnswerOption>? Picked { get; set; }

    /// <summary>0 hides it, 1 shows it.</summary>
    public void SetOptionAlpha(float alphaValue) => Object.Get<Group>()!.opacity = alphaValue;

    /// <summary>Unseen, but it keeps its place in the row: no other one slides away from under a finger.</summary>
    public void Hide()
    {
        AnswerButton.isInteractive = false;
        SetOptionAlpha(0);
    }

    /// <summary>Hops up, and can be picked.</summary>
    public void Appear(double seconds)
    {
        AnswerButton.isInteractive = true;
        SetOptionAlpha(1);
        Object.Scale = new Vector3(0.6f, 0.6f, 1);
        Object.TweenScale(Vector3.One, seconds).Eased(Ease.OutBack);
    }

    /// <summary>It lies in the sentence now, or does no more.</summary>
    public void Choose(bool isChosen) => (AnswerButton.art, AnswerButton.hover) = isChosen ? (chosen, chosen) : usual;

    /// <summary>It turns teal and hops, or it turns to stone and shakes its head.</summary>
    public void Judge(bool isRight)
    {
        AnswerButton.off = isRight ? right : wrong;
        Object.CompleteTweens();
        if (isRight)
            Object.TweenY(Object.Position.Y + 18, 0.18).Yoyo(4);
        else
            Object.Shake(new Vector2(14, 0), 0.45, swings: 9, randomness: 0);
    }

    protected override void OnCreated() => usual = (AnswerButton.art, AnswerButton.hover);

    protected override void OnEnabled() => AnswerButton.Clicked = Pick;

    protected override void OnDisabled() => AnswerButton.Clicked = null;

    private void Pick()
    {
        Object.CompleteTweens();
        Object.TweenScale(new Vector3(PickedScale, PickedScale, 1), PickTime).Yoyo(2);
        Picked?.Invoke(this);
    }
}

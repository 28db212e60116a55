namespace Lumenwise.Game.SpellLearning;

/// <summary>Answers a touch, for the joy of it: a friend hops, a picture wobbles, the word says itself.</summary>
public sealed class LessonToy : Component
{
    private const float Wobble = 4;
    private const double WobbleTime = 0.4;

    public Animator? figure;
    public string state = "hop";

    public bool saysWord;

    private Button Button => Object.Get<Button>()!;

    protected override void OnEnabled() => Button.Clicked += Answer;
    protected override void OnDisabled() => Button.Clicked -= Answer;

    private void Answer()
    {
        if (figure is not null)
            figure.Play(state, anew: true);
        else
            Object.ShakeTurn(Wobble, WobbleTime);
        if (saysWord)
            SpellLearningTemplateUI.Instance.Voice.SayWord(SpellLearningTemplateUI.Instance.Spell.spellName);
    }
}

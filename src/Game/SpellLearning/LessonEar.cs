namespace Lumenwise.Game.SpellLearning;

/// <summary>Makes its button say the last line of the lesson once more.</summary>
public sealed class LessonEar : Component
{
    private Button Button => Object.Get<Button>()!;

    protected override void OnEnabled() => Button.Clicked += Repeat;
    protected override void OnDisabled() => Button.Clicked -= Repeat;

    private void Repeat() => SpellLearningTemplateUI.Instance.Voice.Repeat();
}

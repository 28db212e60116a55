namespace Lumenwise.Game.SpellLearning;

/// <summary>A card with what is said. It is there as long as there are words.</summary>
public sealed class LessonCaption : Component
{
    private const double FadeTime = 1;

    public required Label label;

    /// <summary>Fades. Without it the card comes at once.</summary>
    public Group? group;

    /// <summary>Counts among the words that the child has met.</summary>
    public string Text
    {
        get => label.text ?? "";
        set
        {
            label.text = value.Length > 0 ? SpellLearningTemplateUI.Count(value) : value;
            if (Object.Shown == value.Length > 0)
                return;

            Object.Shown = !Object.Shown;
            if (group is null || !Object.Shown)
                return;

            group.StopTweens();
            group.opacity = 0;
            group.TweenOpacity(1, FadeTime).Eased(Ease.Linear);
        }
    }
}

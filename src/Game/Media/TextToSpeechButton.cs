using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Media;

/// <summary>Where a child had something read aloud. Reported by these names.</summary>
public enum TextToSpeechActivity { StoryCard, Dialogues, Feedback, ProfileHandler, WizardsTale, SpellCaster, Objective }

/// <summary>Makes its button read aloud. It has another colour while it does.</summary>
public sealed class TextToSpeechButton : Component
{
    /// <summary>It reads its own text.</summary>
    public bool canPlayFromText;

    public string text = "";

    public TextToSpeechActivity textToSpeechActivity;

    public Color whileReading = Colours.Of(0xff9a80ff);

    /// <summary>Read one after the other, as far as they are shown. With none, and no text of its own, it reads what the story says.</summary>
    public List<Label> labels = [];

    private Button Button => Object.Get<Button>()!;

    private string LabelTexts => string.Join(TextToSpeechManager.Gap, labels.Where(label => label.Object.IsActive).Select(label => label.text?.Replace("<br>", " ")));

    /// <summary>Its screen reads itself, though nobody has asked yet.</summary>
    public void ReadUnasked() => TextToSpeechManager.Instance.ReadAloud(canPlayFromText ? text : LabelTexts);

    protected override void OnEnabled()
    {
        TextToSpeechManager.CurrentState = true;
        Metrics.CountEar();
        TextToSpeechManager.OnCompleteTextToSpeech += ToggleTextToSpeechButtonColor;
        Button.Clicked += OnTextToSpeechButtonClicked;
    }

    protected override void OnDisabled()
    {
        TextToSpeechManager.OnCompleteTextToSpeech -= ToggleTextToSpeechButtonColor;
        Button.Clicked -= OnTextToSpeechButtonClicked;
        ToggleTextToSpeechButtonColor();
    }

    private void OnTextToSpeechButtonClicked()
    {
        if (canPlayFromText)
            Run.Story.TextToRead = text;
        else if (labels.Count > 0)
            Run.Story.TextToRead = LabelTexts;
        Metrics.CheckAndAddActivityNameForTextToSpeechButtonUsage($"{textToSpeechActivity}");
        Button.colour = whileReading;
        TextToSpeechManager.Instance.ConvertTextToSpeech();
    }

    private void ToggleTextToSpeechButtonColor() => Button.colour = Color.White;
}

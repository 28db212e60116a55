namespace Corvane.SimpleGameUI;

/// <summary>Lets its button read a whole page aloud.</summary>
public sealed class PageEar : Component
{
    public required ScrollBox page;

    protected override void OnFirstFrame() =>
        Object.Get<TextToSpeechButton>()!.labels.AddRange(page.content.Children.Select(entry => entry.Get<Label>()).OfType<Label>());
}

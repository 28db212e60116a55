namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Hangs above the boards and says what to look for. It makes room for whoever speaks.</summary>
public sealed class ClickerLine : Component
{
    private const double TimeToRead = 0.8; // game seconds

    public required GameObject card;
    public required Label label;
    public required Button ear;
    public required Source source;

    private bool isWanted;

    public void Show(string text)
    {
        (label.text, isWanted) = (text, true);
        Start(Read());
    }

    public void Hide() => isWanted = card.Shown = false;

    protected override void OnFrame()
    {
        var isShown = isWanted && Run.Newest<SubtitlePanel>()?.Current is null;
        if (card.Shown != isShown)
            card.Shown = isShown;
    }

    protected override void OnEnabled() => ear.Clicked += source.Stop;

    protected override void OnDisabled() => ear.Clicked -= source.Stop;

    private IEnumerator<Wait> Read()
    {
        yield return Wait.Seconds(TimeToRead);
        if (isWanted && Run.Content.Find<Clip>(SpokenLine.NameOf(null, label.text ?? "")) is { } clip)
            source.Play(clip);
    }
}

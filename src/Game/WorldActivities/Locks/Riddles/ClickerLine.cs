using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Hangs above the boards and says what to look for. It makes room for whoever speaks.</summary>
public sealed class ClickerLine : Component
{
    private const double TimeToRead = 0.8; // game seconds

    public required GameObject card;
    public required Label label;
    public required Button ear;
    public required Source source;

    /// <summary>What is to be done with the boards.</summary>
    public required Label directionText;

    /// <summary>Stands in the world, as the boards do.</summary>
    public required HelpingHand hand;

    private bool isWanted;

    /// <param name="text">What to look for.</param>
    /// <param name="next">The next board to tap.</param>
    public void Show(string text, Func<GameObject?> next)
    {
        (label.text, isWanted) = (text, true);
        Start(Read());
        hand.Watch(() => next() is { } board ? (board, null) : null, atOnce: !WordSkills.KnowsBoards);
    }

    public void Hide()
    {
        isWanted = card.Shown = false;
        hand.Rest();
    }

    protected override void OnFrame() => card.Shown = isWanted && Run.Newest<SubtitlePanel>()?.Current is null;

    protected override void OnEnabled() => ear.Clicked += Hush;

    protected override void OnDisabled() => ear.Clicked -= Hush;

    private void Hush()
    {
        Stop(nameof(Read));
        source.Stop();
    }

    private IEnumerator<Wait> Read()
    {
        yield return Wait.Seconds(TimeToRead);
        foreach (var line in new[] { label, directionText })
        {
            if (!isWanted || Run.Content.FindLine(line.text ?? "") is not { } clip)
                yield break;

            source.Play(clip);
            yield return Wait.Until(() => !source.IsPlaying);
        }
    }
}

namespace Corvane.Flying;

/// <summary>A hand shows how to fly until the child does, and signs that are for diggers only are away meanwhile.</summary>
public sealed class FlightHint : Component
{
    public required HelpingHand hand;

    /// <summary>By their names: they are there as long as the game is.</summary>
    public List<string> away = [];

    /// <summary>The hand takes the craft to here.</summary>
    public required GameObject to;

    protected override void OnFirstFrame() => hand.Watch(() => PlayersGroup.GetAny() is { } craft ? (craft, to) : null, atOnce: true);

    protected override void OnFrame()
    {
        if (PlayersGroup.GetAny()?.Get<Craft>() is { IsKnown: true })
            hand.Rest();
    }

    protected override void OnEnabled() => Show(false);

    protected override void OnDisabled() => Show(true);

    private void Show(bool isShown)
    {
        foreach (var name in away)
            Run.Root.Find(name)?.Shown = isShown;
    }
}

namespace Lumenwise.Adventure.World;

/// <summary>Notices the player who walks into it. He is not noticed where he stands when he comes to the place.</summary>
public sealed class Trigger : Area
{
    public required ActionList run;

    /// <summary>What the list is told.</summary>
    [Told(nameof(run))] public List<object> with = [];

    private bool isInside;

    protected override void OnFirstFrame() => isInside = FindsPlayer();

    protected override void OnDisabled() => isInside = false;

    protected override void OnFrame()
    {
        var wasInside = isInside;
        isInside = FindsPlayer();
        if (isInside && !wasInside)
            run.Play(with);
    }

    private bool FindsPlayer() => Run.Newest<Player>() is { Object.IsActive: true } player && Contains(player.Foot);
}

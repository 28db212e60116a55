namespace Lumenwise.Adventure.World;

/// <summary>Every step of a walker is heard.</summary>
public sealed class Footsteps : Component
{
    public required Clip sound;

    /// <summary>How far he comes with one step, in units.</summary>
    public float length = 0.96f;

    private Vector2 last;

    protected override void OnFrame()
    {
        var walker = Object.Get<Walker>()!;
        if (!walker.IsWalking)
            last = walker.Foot;
        if (Vector2.Distance(walker.Foot, last) < length)
            return;

        last = walker.Foot;
        Run.Sound.Play(sound);
    }
}

namespace Lumenwise.Adventure.World;

/// <summary>What somebody does while nobody wants anything of him: every now and then one of his states. While the story has the stage he is quiet.</summary>
public sealed class Pastime : Component
{
    /// <summary>Drawn anew each time. His animator comes back from them by itself, or his <see cref="Lively"/> sees to it.</summary>
    public required List<string> states;

    public Clip? sound;

    /// <summary>Game seconds from one to the next: at least, and at most.</summary>
    public Vector2 pause = new(7, 15);

    private double next;

    protected override void OnEnabled() => next = Run.Clock.GameTime + FindPause();

    protected override void OnFrame()
    {
        if (Run.Clock.GameTime < next)
            return;

        next = Run.Clock.GameTime + FindPause();
        if (ActionRunner.Instance.IsBlocked || Object.Get<Walker>() is { IsWalking: true })
            return;

        var state = Run.Random.Pick(states);
        if (Object.Get<Lively>() is { } lively)
        {
            lively.Play(state, sound);
            return;
        }

        Object.Get<Animator>()?.Play(state, anew: true);
        Run.Sound.Play(sound);
    }

    private float FindPause() => MathHelper.Lerp(pause.X, pause.Y, Run.Random.NextSingle());
}

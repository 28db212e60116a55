namespace Lumenwise.Adventure.World;

/// <summary>Answers a touch at once, long before the player is there: it moves, it sounds, and something flies off it.</summary>
public sealed class Lively : Component
{
    /// <summary>What its animator plays then. Afterwards it does what it did before.</summary>
    public string state = "squash";

    public Clip? sound;

    /// <summary>A template that ends by itself.</summary>
    public GameObject? effect;

    /// <summary>Where that flies off, within the object.</summary>
    public Vector2 effectAt;

    private string usual = "";

    [Callable]
    public void Answer()
    {
        if (sound is not null)
            Run.Sound.Play(sound);
        effect?.Copy(Run.Scenes.Current, new Vector3(Object.WorldPlace.Outward(effectAt), 0));
        if (Object.Get<Animator>() is not { } animator)
            return;

        if (animator.State != state)
            usual = animator.State;
        animator.Play(state, anew: true);
    }

    protected override void OnEnabled()
    {
        if (Object.Get<Animator>() is { } animator)
            animator.Ended += GoOn;
    }

    protected override void OnDisabled()
    {
        if (Object.Get<Animator>() is { } animator)
            animator.Ended -= GoOn;
    }

    protected override void OnPress(Touch touch)
    {
        if (!ActionRunner.Instance.IsBlocked)
            Answer();
    }

    private void GoOn(string ended)
    {
        if (ended == state && Object.Get<Animator>() is { State: var now } animator && now == state)
            animator.Play(usual);
    }
}

namespace Lumenwise.Adventure.World;

/// <summary>Answers a touch at once, long before the player is there: it moves, it sounds, and something flies off it.</summary>
public sealed class Lively : Component
{
    /// <summary>What its animator plays then. Afterwards it does what it did before. Empty: it goes on with that.</summary>
    public string state = "squash";

    public Clip? sound;

    /// <summary>A template.</summary>
    public GameObject? effect;

    /// <summary>Where that flies off, within the object.</summary>
    public Vector2 effectAt;

    private string playing = "";
    private string usual = "";

    [Callable]
    public void Answer()
    {
        Play(state, sound);
        effect?.FlyOff(Run.Scenes.Current, new Vector3(Object.WorldPlace.Outward(effectAt), 0));
    }

    /// <summary>Does something else for once.</summary>
    public void Play(string other, Clip? heard = null)
    {
        Run.Sound.Play(heard);
        if (other == "" || Object.Get<Animator>() is not { } animator)
            return;

        if (animator.State != playing)
            usual = animator.State;
        playing = ""; // whatever ends now is not over: it gives way
        animator.Play(other, anew: true);
        playing = other;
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
        if (ended != playing || Object.Get<Animator>() is not { } animator || animator.State != ended)
            return;

        playing = "";
        if (animator.Progress >= 1) // else something new begins, and that stays
            animator.Play(usual);
    }
}

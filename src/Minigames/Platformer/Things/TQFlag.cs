namespace Lumenwise.Platformer.Things;

/// <summary>Ends a level: it rises, and the runner goes on without the camera.</summary>
public sealed class TQFlag : Component
{
    private Animator animator = null!;
    private TQGameCompleted? completed;

    /// <summary>It is up.</summary>
    [Callable]
    public void FlagRaised() => completed?.OnGameCompleted();

    protected override void OnCreated() =>
        (animator, completed) = (Object.Get<Animator>()!, Run.Root.Find("GameCompleted")?.Get<TQGameCompleted>());

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != "Player" || animator.Get("raise") != 0)
            return;

        contact.Player()?.LevelCompleted();
        Run.Newest<TQGameHud>()?.Rest();
        animator.Set("raise", true);
        TQSoundManager.instance.Play("level_completed");
    }
}

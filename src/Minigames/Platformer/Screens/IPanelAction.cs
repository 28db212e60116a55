namespace Lumenwise.Platformer.Screens;

/// <summary>What comes and goes with an animation, and is told of it.</summary>
public interface IPanelAction
{
    void Appear(Action? callback);
    void Disappear(Action? callback);
    void AppearStarted();
    void AppearEnded();
    void DisappearStarted();
    void DisappearEnded();
}

/// <summary>Tells a panel when a state of its animator begins, and once when that is over.</summary>
public abstract class TQStateBehaviour(string state) : Component
{
    public IPanelAction? actions { get; set; }

    protected abstract void Started(IPanelAction panel);
    protected abstract void Ended(IPanelAction panel);

    protected override void OnCreated()
    {
        var animator = Object.Get<Animator>()!;
        animator.Entered += entered => Tell(entered, Started);
        animator.Ended += ended => Tell(ended, Ended);
    }

    private void Tell(string told, Action<IPanelAction> tell)
    {
        if (told == state && actions is not null)
            tell(actions);
    }
}

public sealed class TQAppearStateBehaviour() : TQStateBehaviour("appear")
{
    protected override void Started(IPanelAction panel) => panel.AppearStarted();
    protected override void Ended(IPanelAction panel) => panel.AppearEnded();
}

public sealed class TQDisappearStateBehaviour() : TQStateBehaviour("disappear")
{
    protected override void Started(IPanelAction panel) => panel.DisappearStarted();
    protected override void Ended(IPanelAction panel) => panel.DisappearEnded();
}

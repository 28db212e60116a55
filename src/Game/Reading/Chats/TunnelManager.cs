namespace Lumenwise.Game.Reading.Chats;

/// <summary>A friend who walks through the tunnel, too.</summary>
public sealed class NPCAnimationInfo
{
    public string name = "";
    public required Animator animator;
    public string idleAnimName = "idle";
    public string walkAnimName = "walk";
}

/// <summary>Lets all walk on while a chat in a tunnel goes well. After a wrong word they stand, and time stands with them.</summary>
public sealed class TunnelManager : Component
{
    public List<NPCAnimationInfo> charAnimation = [];

    /// <summary>How the player walks and stands.</summary>
    public string playerWalk = "walk";

    public string playerIdle = "idle";

    /// <summary>The friend himself is there to be seen.</summary>
    internal bool HasCompany => charAnimation.Exists(friend => friend.animator.Object.IsActive);

    [Callable]
    public void WalkAnimation()
    {
        Play(playerWalk, friend => friend.walkAnimName);
        Run.Clock.LetGo(this);
    }

    [Callable]
    public void IdleAnimation()
    {
        Play(playerIdle, friend => friend.idleAnimName);
        Run.Clock.Hold(this);
    }

    /// <summary>The chat is over, or was left: all stand, and time goes on.</summary>
    public void Rest()
    {
        IdleAnimation();
        Run.Clock.LetGo(this);
    }

    protected override void OnDisabled() => Run.Clock.LetGo(this);

    private void Play(string player, Func<NPCAnimationInfo, string> state)
    {
        Run.Newest<Player>()?.Object.Get<Animator>()?.Play(player);
        foreach (var friend in charAnimation)
            friend.animator.Play(state(friend));
    }
}

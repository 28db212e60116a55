namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>What happens in a ring level. There is one message of each kind, which goes round again and again.</summary>
public static class GameEvent
{
    public sealed class OnPlayerPassRingEvent : SingletonClass<OnPlayerPassRingEvent>;

    public sealed class OnPlayerPassAllRingEvent : SingletonClass<OnPlayerPassAllRingEvent>;

    public sealed class OnPlayerStatusChange : SingletonClass<OnPlayerStatusChange>
    {
        public int LifeAdd;
        public int ScoreAdd;
    }
}

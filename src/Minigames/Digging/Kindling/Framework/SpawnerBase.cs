namespace Corvane.Kindling.Framework;

/// <summary>Brings things into the level. As long as one is at it, the level isn't done.</summary>
public abstract class SpawnerBase : Component
{
    private static readonly PerVisit<int> countNow = new();

    /// <summary>How many are at it.</summary>
    public static ref int count => ref countNow.Value;

    protected override void OnCreated() => ProgressCounter.Reset();

    protected override void OnEnabled()
    {
        count++;
        ProgressCounter.resetCounter++;
    }

    protected override void OnDisabled()
    {
        count--;
        ProgressCounter.resetCounter--;
    }

    /// <summary>Counts off what a spawner has brought, once it is gone. Only spawners hand it out: an author writes the other one.</summary>
    public abstract class ProgressCounter : Component
    {
        private static readonly PerVisit<long> resetAt = new(static () => -1);
        private static readonly PerVisit<int> resetCounterNow = new();
        private bool isCounted;

        /// <summary>How many count in this level.</summary>
        public static ref int resetCounter => ref resetCounterNow.Value;

        /// <summary>The first one of a level forgets what the last level has left. Those that come with it in the same frame keep what it has counted.</summary>
        public static void Reset()
        {
            var frame = Run.Current.Clock.Frame;
            if (resetCounter != 0 || resetAt.Value == frame)
                return;

            resetAt.Value = frame;
            PlayerData.enemyCount = PlayerData.progress = 0;
        }

        /// <summary>Counts this one off when it is hidden or gone the next time. Whoever calls it has counted it already.</summary>
        public static void Track(GameObject thing) => (thing.Get<ProgressCounter>() ?? thing.Add(new Tracked())).isCounted = true;

        protected override void OnDisabled()
        {
            if (isCounted)
                PlayerData.progress--;
            isCounted = false;
        }

        private sealed class Tracked : ProgressCounter;
    }
}

namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>Knows which balloons must still fly away, and which must burst.</summary>
public sealed class Level : Component
{
    // Game seconds in which the last one is seen off.
    private const double FarewellTime = 2;

    private static readonly PerVisit<EventHandler?> reported = new();

    public List<GameObject>? m_BallonToEscape;
    public List<GameObject>? m_BallonToDestroy;

    /// <summary>All that was to be done is done.</summary>
    public bool IsWon { get; private set; }

    /// <summary>Told with a balloon that has flown away or burst.</summary>
    public static event EventHandler? BaloonCallBack
    {
        add => reported.Value += value;
        remove => reported.Value -= value;
    }

    /// <summary>One that should fly has burst, or one that should burst has flown away.</summary>
    public bool IsLost => !IsWon && (m_BallonToEscape?.Exists(static balloon => !balloon.Exists()) == true || m_BallonToDestroy?.Exists(HasLeft) == true);

    public static void Report(GameObject balloon) => reported.Value?.Invoke(balloon, EventArgs.Empty);

    /// <summary>Whatever stands in it, by its kind.</summary>
    internal void TakeBalloons()
    {
        var balloons = Object.Branch().Select(static thing => thing.Get<BaloonScript>()).OfType<BaloonScript>().ToList();
        m_BallonToEscape = [.. Of(BaloonType.Normal)];
        m_BallonToDestroy = [.. Of(BaloonType.Evil)];

        IEnumerable<GameObject> Of(BaloonType kind) => from balloon in balloons where balloon.m_Baloon == kind select balloon.Object;
    }

    protected override void OnEnabled()
    {
        BaloonCallBack += BaloonCallBackFunc;
        if (m_BallonToEscape is null || m_BallonToDestroy is null)
            Run.Log.Write("Level Not Set", LogType.Error);
    }

    protected override void OnDisabled() => BaloonCallBack -= BaloonCallBackFunc;

    private static bool HasLeft(GameObject balloon) => balloon.Exists() && balloon.Get<BaloonScript>() is { HasLeft: true };

    private void BaloonCallBackFunc(object? sender, EventArgs args)
    {
        if (IsWon || m_BallonToEscape is null || m_BallonToDestroy is null || sender is not GameObject balloon)
            return;

        m_BallonToEscape.Remove(balloon);
        m_BallonToDestroy.Remove(balloon);
        if (m_BallonToEscape.Count + m_BallonToDestroy.Count > 0)
            return;

        IsWon = true;
        if (!HasLeft(balloon))
            Cheer(balloon.WorldPosition);
        InGameUiBaloon.Instance.KeepWin();
        Start(Win());
    }

    // Who flies away gets his stars anyway. After a bang they come out of the smoke.
    private static void Cheer(Vector3 at)
    {
        SoundController.Instacne.PlaySound("Free");
        var holder = GameObjectsHolder.Instance;
        holder.Put(holder.farewell, at, FarewellTime);
    }

    private static IEnumerator<Wait> Win()
    {
        yield return Wait.Seconds(FarewellTime);
        InGameUiBaloon.Instance.LevelComplete();
    }
}

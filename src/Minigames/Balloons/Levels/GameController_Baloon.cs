namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>Builds the level that is next, and counts down its score.</summary>
public sealed class GameController_Baloon : Component
{
    /// <summary>How many levels this device has won.</summary>
    public const string LevelKey = "Level";

    private const string PlayerTag = "Player";
    private const int PointsASecond = 10;

    public int m_CurrentLevel;
    public int m_Score = 500;
    public double tempTime;

    /// <summary>It is won: the score stays.</summary>
    public bool p_LevelComplete;

    /// <summary>For makers: the level stands in the scene already.</summary>
    public bool m_IsTest;

    private readonly List<GameObject> hidden = [];

    /// <summary>So many levels are won. Whatever a damaged file says, none is before the first.</summary>
    internal static int Won => Math.Max(0, Run.Current.Preferences.GetInt(LevelKey));

    public static GameController_Baloon Instance => Run.Current.Newest<GameController_Baloon>()!;

    public int GetCurrentLevel => m_CurrentLevel;
    public int p_Score => m_Score;

    protected override void OnCreated() => m_CurrentLevel = Won;

    protected override void OnFirstFrame()
    {
        if (!m_IsTest)
            Build();
        tempTime = m_Score;
        foreach (var player in Run.Root.FindTagged(PlayerTag))
            Show(player, false);
    }

    protected override void OnFrame()
    {
        if (p_LevelComplete)
            return;

        if (m_Score > 0)
        {
            tempTime -= PointsASecond * Run.Clock.FrameTime;
            m_Score = Math.Max(0, (int)tempTime);
        }

        InGameUiBaloon.Instance.UpdateScore(m_Score);
    }

    protected override void OnDestroyed()
    {
        foreach (var player in hidden.Where(static player => player.Exists()))
            Show(player, true);
    }

    // All of it wakes at once, when it stands: nothing may fly off before.
    private void Build()
    {
        var holder = GameObjectsHolder.Instance;
        holder.place.Shown = false;
        holder.gameLevel.Build(m_CurrentLevel, holder.place).Get<Level>()!.TakeBalloons();
        Run.Newest<NearCamera>()?.Show(holder.gameLevel.levels[m_CurrentLevel], holder.place);
        holder.place.Shown = true;
    }

    private void Show(GameObject player, bool isShown)
    {
        player.Shown = isShown;
        player.Get<CircleCollider>()?.Enabled = isShown;
        if (!isShown)
            hidden.Add(player);
        Run.Log.Write($"Player: {player.Name}");
    }
}

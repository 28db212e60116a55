using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>One goal of the story.</summary>
public sealed class GoalsData
{
    public required string goal;
    public bool isClueIncluded;
    public string clue = "";
    public Color clueFontColor = Color.White;

    /// <summary>The knight says something when the goal is tapped.</summary>
    public bool isSelfChatPresent;

    public string selfChatMessage = "";

    /// <summary>Done so often in the goal's place, it has woken a stone there. Only that one's word ends the goal.</summary>
    public ActivityNames? deed;

    public int deedCount = 1;

    /// <summary>The goal offers to go to its place.</summary>
    public bool switchScene;

    [PlaceName] public string sceneName = "";
    public int loadingScreenCharacterIndex;

    /// <summary>Now it is the stone's turn.</summary>
    internal bool IsDeedDone => deed is { } activity && ActivityManager.CountOf(activity, sceneName) >= deedCount;
}

/// <summary>What is stored of the goal. Names stay.</summary>
public sealed class GoalsRememberData
{
    public bool goalAvailable;
    public int currentGoalIndex;

    /// <summary>What it says. Its number only counts if there is no such goal. Older saves have none.</summary>
    public string goal = "";
}

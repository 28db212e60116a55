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

    /// <summary>The goal offers to go to its place.</summary>
    public bool switchScene;

    [PlaceName] public string sceneName = "";
    public int loadingScreenCharacterIndex;
}

/// <summary>What is stored of the goal. Names stay.</summary>
public sealed class GoalsRememberData
{
    public bool goalAvailable;
    public int currentGoalIndex;
}

using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>One conversation with a friend: its lines, where it is held, and what comes after it. Numbers are 1 for yes.</summary>
public sealed class DialogueData
{
    /// <summary>Stored in saves: it stays, wherever the conversation comes among his others.</summary>
    public string conversationName = "";
    public Marker? conversationMarker;
    public GameObject? conversationCamera;
    public GameObject? gameCamera;

    /// <summary>Whether the friend can be tapped afterwards: not with 0.</summary>
    public int hotspotToggleValue = 1;

    public int broadcastMessage;
    [MessageText] public List<string> messagesToBroadcast = [];
    public int announceGoalAfterConversation;
    [GoalNumber] public int goalToAnnounce;
    public int denounceGoalAfterConversation;
    [GoalNumber] public int goalToDenounce;
    public bool playExitActionList;
    public ActionList? exitActionList;
    public GameObject? objectToMove;
    public Marker? objectMovePointMarker;
    public bool playActionListAfterDialogue;
    public ActionList? actionListAfterDialogue;
    public bool playInteractionAfterDialogue;
    public ActionList? interactionAfterDialogue;

    /// <summary>The friend says the same again next time.</summary>
    public bool dontIncrementIndexAfterConversation;

    public List<DialoguesData> dialogueData = [];
}

/// <summary>One line.</summary>
public sealed class DialoguesData
{
    /// <summary>The child can have it read aloud.</summary>
    public bool textToSpeech = true;

    public int characterIndex;
    public int emoteIndex;

    public string characterName = "";

    public int characterPortraitToneID;
    public int characterToneIndex;

    /// <summary>Who says it: the knight, if nobody stands here.</summary>
    public GameObject? character;

    public string dialogue = "";
    public Clip? voiceOver;
}

/// <summary>A speaker's portraits, one for each tone of voice.</summary>
public sealed class CharacterToneData
{
    public string characterName = "";
    public List<Art> characterTones = [];
}

/// <summary>Once something was done often enough, a friend who says one conversation over and over goes on with another.</summary>
public sealed class MoveOn
{
    public required int from;
    public required int to;

    /// <summary>What must have been done so often. Without a count it is time alone that he waits for.</summary>
    public ActivityNames activityName;
    public int count;

    /// <summary>Where it is done, if not in the friend's own place.</summary>
    [PlaceName] public string sceneName = "";

    /// <summary>He waits until the story has come to this goal, even if it was done long before.</summary>
    public int goal;

    internal bool IsReached => Run.Current.Story.CurrentGoal >= goal && ActivityManager.CountOf(activityName, sceneName) >= count;
}

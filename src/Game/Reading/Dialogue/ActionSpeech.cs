using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>A spoken line. It can be one of several that fit the state of a thing, one of a friend's fixed lines, or a story marker's own.</summary>
[Title("Play speech", "Dialogue")]
public sealed class ActionSpeech : SpeechAction
{
    /// <summary>Says something about the thing below, as its activity and the conditions tell.</summary>
    public bool randomizeSpeech;

    /// <summary>Says one of the thing's own lines instead.</summary>
    public bool uniqueActivity;

    [Parameter(nameof(objectToCheckParameterID), nameof(objectToCheckConstantID))] public GameObject? objectToCheck;
    public int objectToCheckParameterID = -1;
    [KnownNumber("object")] public int objectToCheckConstantID;

    public ConditionTypeA conditionTypeA;
    public ConditionTypeB conditionTypeB;
    public ConditionTypeC conditionTypeC;
    public ConditionTypeD conditionTypeD;

    /// <summary>Says a fixed line of this friend.</summary>
    public bool getDialogueFromPersistentEngine;

    [Parameter(nameof(characterParameterID))] public Characters characterToGetDialogueFrom;
    public int characterParameterID = -1;

    [Parameter(nameof(dialogueParameterID))] public int dialogueIndex;
    public int dialogueParameterID = -1;

    /// <summary>The ear beside the line is explained.</summary>
    public bool subtitleTextToSpeechIndicator;

    /// <summary>The child can have it read aloud.</summary>
    public bool textToSpeech = true;

    /// <summary>It is a line of a conversation, which has said that already.</summary>
    public bool isConversation;

    [Parameter(nameof(emoteParameterID))] public int emoteIndex;
    public int emoteParameterID = -1;

    // Short as the line may be: whoever is shown the ear has time to try it.
    protected override bool IsFinished => base.IsFinished && !(subtitleTextToSpeechIndicator && Run.Newest<SubtitlesUIManager>() is { IsTeaching: true });

    protected override void Prepare()
    {
        var story = Run.Story;
        story.IsReadingTaught = subtitleTextToSpeechIndicator;
        if (!isConversation)
            TextToSpeechManager.CurrentState = textToSpeech;
        var isPlayer = Speaker is { } speaker && speaker == Run.Newest<Player>()?.Object; // also where he is only named
        story.IsSpeakerPlayer = isPlayer ? 1 : 0;
        if (isPlayer)
            story.SpeakerEmote = emoteIndex;
        text = FindLine() ?? text;
        story.TextToRead = text;
    }

    private string? FindLine()
    {
        if (getDialogueFromPersistentEngine)
            return Run.Newest<PersistentGameDialogueManager>() is { } manager
                ? manager.GetDialogueAtIndex(characterToGetDialogueFrom, dialogueIndex)
                : "Error: No Dialogue Manager Found";
        if (!randomizeSpeech || !objectToCheck.Exists())
            return null;
        if (uniqueActivity)
            return objectToCheck.Get<UniqueDialoguer>() is { storyDotDialogue: { Count: > 0 } lines } ? Run.Random.Pick(lines) : null;

        return Enum.TryParse<RandomDialogueActivities>($"{objectToCheck.Get<ActivityType>()?.activityName}", ignoreCase: true, out var activity)
            ? RandomDialogueManager.Instance.Pick(activity, conditionTypeA, conditionTypeB, conditionTypeC, conditionTypeD)
            : null;
    }
}

using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>A friend's conversations, in the order of the story. Lists deliver the lines: each asks here for the next one.</summary>
public sealed class LinearDialogueSystem : Component, IChecked
{
    public List<DialogueData> dialogueData = [];
    public List<MoveOn> movesOn = [];
    public List<CharacterToneData> characterTones = [];

    /// <summary>Begins a conversation. Parameters: 0 its camera, 1 this object.</summary>
    public required ActionList dialogueActionList;

    /// <summary>Says one line, then asks for the next. Parameters: 0 who speaks, 1 the line, 2 this object, 3 the speaker's number, 4 the emote.</summary>
    public required ActionList dialogueDeliveryActionList;

    /// <summary>Ends it. Parameters: 0 this object, 1 whether he will say the same next time, 3 and 4 a goal to announce, 5 and 6 one to take back, 7 the camera, 8 whether the friend can be tapped again.</summary>
    public required ActionList dialogueCompletionActionList;

    /// <summary>Hidden while somebody speaks.</summary>
    public Picture? chatBubble;

    private int conversationDataIndex;

    /// <summary>The current conversation. It is saved.</summary>
    public int ConversationDataIndex
    {
        get => conversationDataIndex;
        set
        {
            conversationDataIndex = Math.Clamp(value, 0, dialogueData.Count - 1);
            DialogueDataIndex = 0;
            WalkToMarker();
            SetInitialParameters();
        }
    }

    /// <summary>Whoever talks to him now, and goes on talking, leads the story on.</summary>
    public bool HasNews
    {
        get
        {
            for (var number = conversationDataIndex; number < dialogueData.Count; number++)
            {
                number = ReachedFrom(number);
                if (dialogueData[number] is { announceGoalAfterConversation: 1 } or { broadcastMessage: 1 })
                    return true;
                if (dialogueData[number].dontIncrementIndexAfterConversation)
                    return false;
            }

            return false;
        }
    }

    /// <summary>The next line.</summary>
    internal int DialogueDataIndex { get; set; }

    internal string ConversationName => Conversation.conversationName;

    private DialogueData Conversation => dialogueData[conversationDataIndex];

    public IEnumerable<string> FindMistakes() =>
        from talk in dialogueData.CountBy(talk => talk.conversationName)
        where talk.Key.Length > 0 && talk.Value > 1
        select $"there are two talks \"{talk.Key}\": saves know a talk by its name, so each needs one of its own";

    [Callable]
    public void SetCameraAndRunActionList()
    {
        if (Object.Parent is { Shown: false })
            return; // he is elsewhere, with all that is his

        if (ReachedFrom(conversationDataIndex) is var reached && reached != conversationDataIndex)
            ConversationDataIndex = reached;
        DialogueDataIndex = 0;
        Log(SpeakerOf(Conversation.dialogueData[0]).Name, EventCharacterDialogue.DialogueStarted);
        HideBubble();
        SetInitialParameters();
        dialogueActionList.Play();
    }

    /// <summary>Says the next line, or ends the conversation.</summary>
    [Callable]
    public void SetDialoguesAndRunActionList()
    {
        while (Object.Get<Staging>() is { } staging && staging.LeavesOut(Conversation.conversationName, DialogueDataIndex))
            DialogueDataIndex++;
        if (DialogueDataIndex >= Conversation.dialogueData.Count)
        {
            Complete();
            return;
        }

        Object.Get<Staging>()?.Begin(Conversation.conversationName, DialogueDataIndex);
        SetNewCharacterDialogue();
        HideBubble();
        dialogueDeliveryActionList.Play();
    }

    [Callable]
    public void SetNewCharacterDialogue()
    {
        var line = Conversation.dialogueData[DialogueDataIndex++];
        var speaker = SpeakerOf(line);
        Voice(speaker, line);
        var delivery = dialogueDeliveryActionList.parameters;
        delivery.Set(0, speaker);
        delivery.Set(1, line.dialogue);
        delivery.Set(2, Object);
        delivery.Set(3, line.characterIndex);
        delivery.Set(4, line.emoteIndex);
        TextToSpeechManager.CurrentState = line.textToSpeech;
    }

    [Callable]
    public void SetInitialParameters()
    {
        dialogueActionList.parameters.Set(0, Conversation.conversationCamera);
        dialogueActionList.parameters.Set(1, Object);
    }

    /// <summary>The conversation is over: what comes after it happens, and next time the friend has something else to say.</summary>
    [Callable]
    public void TriggerExitAnimation()
    {
        Run.Log.Write("Entered TriggerExitAnimation()");
        var ended = Conversation;
        DialogueDataIndex = 0;
        if (ended is { playActionListAfterDialogue: true, actionListAfterDialogue: { } list })
        {
            Run.Log.Write($"Action List after dialogue is being played {list.Object.Name}");
            list.Play();
        }

        if (ended is { playInteractionAfterDialogue: true, interactionAfterDialogue: { } interaction })
        {
            Run.Log.Write("trigger interaction after dialogue");
            interaction.Play();
        }

        if (ended.playExitActionList)
        {
            if (ended.exitActionList is not { } exit)
                return;

            if (ended.objectToMove.Exists())
                exit.parameters.Set(0, ended.objectToMove);
            if (ended.objectMovePointMarker.Exists())
                exit.parameters.Set(1, ended.objectMovePointMarker.Object);
            exit.Play();
        }

        Run.Log.Write($"Incrementing ConversationIndex{(ended.playExitActionList ? 'A' : 'B')}");
        if (!ended.dontIncrementIndexAfterConversation)
            IncrementIndex();
    }

    [Callable]
    public void OverrideDialogueIndex(int num) => ConversationDataIndex = num;

    /// <summary>The last conversation is repeated for ever.</summary>
    [Callable]
    public void IncrementIndex()
    {
        if (conversationDataIndex == dialogueData.Count - 1)
            return;

        conversationDataIndex++;
        WalkToMarker();
    }

    /// <summary>Off with 0.</summary>
    [Callable]
    public void HotspotToggle(int state) => Object.Get<Hotspot>()?.Enabled = state != 0;

    [Callable]
    public void EnableCheatsForNPC() => HotspotToggle(1);

    [Callable]
    public void SendMessageToBroadcaster(string message) => GlobalBroadcaster.Send(message);

    private void Complete()
    {
        var (ended, completion) = (Conversation, dialogueCompletionActionList.parameters);
        completion.Set(0, Object);
        if (ended.broadcastMessage == 1)
            ended.messagesToBroadcast.ForEach(SendMessageToBroadcaster);
        completion.Set(1, ended.dontIncrementIndexAfterConversation ? 1 : 0);
        completion.Set(3, ended.announceGoalAfterConversation);
        completion.Set(4, ended.goalToAnnounce);
        completion.Set(5, ended.denounceGoalAfterConversation);
        completion.Set(6, ended.goalToDenounce);
        completion.Set(7, ended.gameCamera);
        completion.Set(8, ended.hotspotToggleValue);
        foreach (var line in ended.dialogueData)
            ShowFace(SpeakerOf(line), line.characterPortraitToneID, tone: 0); // what he says later has its own feeling
        Log(ended.dialogueData[^1].characterName, EventCharacterDialogue.DialogueEnded);
        dialogueCompletionActionList.Play();
    }

    // A child may be called like a friend: the name doesn't tell who speaks.
    private static GameObject SpeakerOf(DialoguesData line) => line.character.Exists() ? line.character : Player.Instance.Object;

    private void Voice(GameObject who, DialoguesData line)
    {
        if (who.Get<Speaker>() is not { } speaker)
            return;

        ShowFace(who, line.characterPortraitToneID, line.characterToneIndex);
        speaker.voice = line.voiceOver;
        if (line.voiceOver is not null && line.character.Exists())
            Run.Log.Write("Calling IN Voice Over");
    }

    private void ShowFace(GameObject who, int character, int tone)
    {
        if (characterTones.ElementAtOrDefault(character)?.characterTones.ElementAtOrDefault(tone) is { } portrait)
            who.Get<Speaker>()?.portrait = portrait;
    }

    private void WalkToMarker()
    {
        if (Object.Get<Hotspot>() is { } hotspot && Conversation.conversationMarker.Exists())
            hotspot.walkTo = Conversation.conversationMarker;
    }

    private void HideBubble()
    {
        if (chatBubble.Exists())
            chatBubble.Enabled = false;
    }

    // Who has done several things in the meantime hears of the last one.
    private int ReachedFrom(int conversation)
    {
        while (movesOn.Find(move => move.from == conversation && move.to > conversation && move.IsReached) is { } reached)
            conversation = reached.to;
        return conversation;
    }

    private static void Log(string who, EventCharacterDialogue state) =>
        Chronicle.Tell("CharacterDialogue", who, $"{state}");
}

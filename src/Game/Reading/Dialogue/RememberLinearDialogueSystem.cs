using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Reading.Dialogue;

public sealed class LinearDialogeSystemData : RememberData
{
    /// <summary>Its place among his conversations. It only counts if there is none of that name.</summary>
    public int conversationIndex;

    /// <summary>None in saves of older versions.</summary>
    public string conversationName = "";

    /// <summary>So many lines of it were begun when the program was closed.</summary>
    public int lineIndex;
}

public sealed class RememberLinearDialogueSystem : RememberSibling<LinearDialogueSystem, LinearDialogeSystemData>
{
    protected override void Save(LinearDialogeSystemData data) =>
        (data.conversationIndex, data.conversationName, data.lineIndex) = (Sibling.ConversationDataIndex, Sibling.ConversationName, Sibling.DialogueDataIndex);

    // A friend may have more or less to say since.
    protected override void Restore(LinearDialogeSystemData data)
    {
        var isNamed = data.conversationName.Length > 0;
        var named = isNamed ? Sibling.dialogueData.FindIndex(talk => talk.conversationName == data.conversationName) : -1;
        Sibling.ConversationDataIndex = named < 0 ? data.conversationIndex : named;
        if (named >= 0 || !isNamed)
            Sibling.DialogueDataIndex = data.lineIndex;
    }
}

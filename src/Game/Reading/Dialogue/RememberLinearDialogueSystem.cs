using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Reading.Dialogue;

public sealed class LinearDialogeSystemData : RememberData
{
    public int conversationIndex;

    /// <summary>So many lines of it were begun when the program was closed.</summary>
    public int lineIndex;
}

public sealed class RememberLinearDialogueSystem : RememberSibling<LinearDialogueSystem, LinearDialogeSystemData>
{
    protected override void Save(LinearDialogeSystemData data) => (data.conversationIndex, data.lineIndex) = (Sibling.ConversationDataIndex, Sibling.DialogueDataIndex);

    protected override void Restore(LinearDialogeSystemData data)
    {
        Sibling.ConversationDataIndex = data.conversationIndex;
        Sibling.DialogueDataIndex = data.lineIndex;
    }
}

using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Reading.Dialogue;

public sealed class LinearDialogeSystemData : RememberData
{
    public int conversationIndex;
}

public sealed class RememberLinearDialogueSystem : RememberSibling<LinearDialogueSystem, LinearDialogeSystemData>
{
    protected override void Save(LinearDialogeSystemData data) => data.conversationIndex = Sibling.ConversationDataIndex;
    protected override void Restore(LinearDialogeSystemData data) => Sibling.ConversationDataIndex = data.conversationIndex;
}

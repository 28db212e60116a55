namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>An edge of the sheet: the drop must not touch it.</summary>
public sealed class GameEdges : Component
{
    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag == Character.Tag)
            GameController.instance.onCharacterMeetEdges();
    }
}

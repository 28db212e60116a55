namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>An edge of the sheet: the drop must not touch it.</summary>
public sealed class GameEdges : Component
{
    // Below everything that is seen, in units.
    private const float OutOfSight = -4.2f;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag == Character.Tag)
            GameController.instance.onCharacterMeetEdges();
    }

    // What has fallen off the sheet would fall for ever. The quicker a heap of lines falls, the more work it is for physics.
    protected override void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Layer == DrawingManager.DrawingLayer && contact.Other.Bounds.Max.Y < OutOfSight)
            contact.Other.Object.Destroy();
    }
}

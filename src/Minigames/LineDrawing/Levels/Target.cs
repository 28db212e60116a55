namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>The pot. Whoever bears its tag is at home when he touches its mouth.</summary>
public sealed class Target : Component
{
    public string targetTagName = Character.Tag;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag == targetTagName)
            GameController.instance.onCharacterMeetTarget();
    }
}

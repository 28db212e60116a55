namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>A line is heard when it comes down for the first time.</summary>
public sealed class Thud : Component
{
    private bool isHeard;

    protected override void OnContactBegin(Contact contact)
    {
        if (isHeard || contact.Other.isTrigger)
            return;

        isHeard = true;
        Sound.Thud.Play();
    }
}

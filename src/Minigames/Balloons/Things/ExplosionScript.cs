namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>As far as a bang reaches: whoever is cross there bursts.</summary>
public sealed class ExplosionScript : Component
{
    protected override void OnContactBegin(Contact contact)
    {
        var other = contact.Other.Object;
        if (other.Exists() && other.Name.Contains("Evil"))
            PopEffect.Pop(other);
    }
}

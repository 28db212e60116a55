namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>Whatever balloon touches it bursts: a cactus, or a pin.</summary>
public sealed class CactusScript : Component
{
    protected override void OnFirstFrame() => Object.Name = "Cactus";

    protected override void OnContactBegin(Contact contact)
    {
        var other = contact.Other.Object;
        if (other.Exists() && other.Name.Contains("Baloon"))
            PopEffect.Pop(other);
    }
}

namespace Lumenwise.Platformer.Things;

/// <summary>Whoever touches it has to try again.</summary>
public sealed class TQSpikes : Component
{
    protected override void OnContactBegin(Contact contact) => contact.Player()?.Die();
}

namespace Lumenwise.Platformer.Things;

internal static class Meeting
{
    /// <summary>The runner, if it is he who touches.</summary>
    public static TQPlayer? Player(this Contact contact) => contact.Other.Object.Get<TQPlayer>();
}

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>By these the things in the sky know each other.</summary>
internal static class Tags
{
    public const string Plane = "Player";
    public const string Missile = "Finish";
    public const string Item = "Item";

    /// <summary>Whatever else a missile bursts on.</summary>
    public const string Wall = "Respawn";
}

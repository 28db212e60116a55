namespace Mirewold.CryptPaint.Tiles;

/// <summary>How things of the maze know each other, and on which layers they lie.</summary>
public static class Tags
{
    public const string Player = "Player";
    public const string Shifter = "Shifter";
    public const string BigHead = "Big Head";
    public const string CannonBullet = "Cannon Bullet";
    public const string Skull = "Skull";
    public const string DeathZone = "Death Zone";
    public const string Coin = "Coin";
    public const string Cannon = "Cannon";
    public const string LandingEffect = "Landing Effect";

    public const int DefaultLayer = 0;

    /// <summary>Slides and flights end here.</summary>
    public const int WallLayer = 19;
}

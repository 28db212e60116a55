namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>Only a ball that is <see cref="LIVE"/> can be steered, and hurt.</summary>
public enum PlayerStatus
{
    LIVE,
    DEAD,
    WIN
}

public enum PlayerSize
{
    BIG,
    SMALL
}

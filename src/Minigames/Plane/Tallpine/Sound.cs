namespace Tallpine;

/// <summary>One of the sounds of the game. What it is differs from version to version.</summary>
public sealed class Sound
{
    public Clip? clip;

    /// <summary>How many of it are to be heard now.</summary>
    public int simultaneousPlayCount;

    /// <summary>Of all that are, only one is heard at a time.</summary>
    public bool isEnemyDestroySound;
}

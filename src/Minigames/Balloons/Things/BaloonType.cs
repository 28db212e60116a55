namespace Lumenwise.Minigames.Balloons.Things;

public enum BaloonType
{
    /// <summary>Wants to fly away.</summary>
    Normal,

    /// <summary>Must burst.</summary>
    Evil,

    /// <summary>Is only there.</summary>
    Free,

    /// <summary>Grumbles, and is only there.</summary>
    Mad,

    /// <summary>A tap, and it goes off.</summary>
    TNT,

    /// <summary>A tap, and it swells.</summary>
    INFALTE,
}

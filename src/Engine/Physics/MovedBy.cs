namespace Lumenwise.Engine.Physics;

public enum MovedBy
{
    /// <summary>Gravity and pushes.</summary>
    Physics,

    /// <summary>Its object and its own velocity. It meets everything, and nothing stops it.</summary>
    Object,

    /// <summary>It is ground, and never meets its like.</summary>
    Nothing,
}

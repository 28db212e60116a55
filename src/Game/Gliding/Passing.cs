namespace Lumenwise.Game.Gliding;

/// <summary>Something that the flight passes by: the farther away, the slower.</summary>
public sealed class Passing : Component
{
    /// <summary>Share of the flight's speed: 1 in the air where the glider is.</summary>
    public float speed = 1;
}

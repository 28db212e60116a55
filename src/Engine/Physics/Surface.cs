namespace Lumenwise.Engine.Physics;

/// <summary>What several colliders are made of. A change while the game runs reaches them all.</summary>
[Folder("surfaces")]
public sealed class Surface : Asset
{
    public float friction = 0.2f;

    /// <summary>The share of its speed with which a body bounces off.</summary>
    public float bounce;
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Brings something along for his friends.</summary>
public sealed class MisterCubbs : Component
{
    public required GameObject objectPrefab;

    /// <summary>Where he holds it.</summary>
    public Vector3 objectPosition;

    /// <summary>It is always the same thing, whatever he is asked for.</summary>
    [Callable]
    public void InstantiateRequirement(int requirementID) => objectPrefab.Copy(Object, objectPosition);
}

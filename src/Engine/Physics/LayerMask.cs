namespace Lumenwise.Engine.Physics;

/// <summary>Layers to look for; all of them, if nothing else is said. In content a list of their numbers.</summary>
public readonly record struct LayerMask
{
    private readonly uint missing;

    public LayerMask(params ReadOnlySpan<int> layers)
    {
        missing = uint.MaxValue;
        foreach (var layer in layers)
            missing &= ~(1u << layer);
    }

    public bool this[int layer] => (missing & 1u << layer) == 0;
}

namespace Lumenwise.Engine.Interface;

/// <summary>What a layout is to know of one of its things.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>The room it is given in place of its frame's own size; 0 leaves width or height to the frame.</summary>
    public Vector2 size;

    /// <summary>The layout passes it over.</summary>
    public bool isFree;
}

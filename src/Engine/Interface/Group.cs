namespace Lumenwise.Engine.Interface;

/// <summary>Fades its object with all below, or makes it deaf to touches.</summary>
public sealed class Group : Component
{
    public float opacity = 1;

    /// <summary>Buttons and the like answer.</summary>
    public bool isInteractive = true;

    /// <summary>Touches stop here. Otherwise they go through to what lies behind.</summary>
    public bool takesTouches = true;
}

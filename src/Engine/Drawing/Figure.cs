namespace Lumenwise.Engine.Drawing;

/// <summary>Everything drawn below its object stands together: nothing else gets in between. The parts' orders count only among themselves.</summary>
public sealed class Figure : Component
{
    /// <summary>Among all that is drawn in the world.</summary>
    public int order;

    /// <summary>The number of its oldest part in this frame.</summary>
    internal int Age { get; set; }

    /// <summary>In which its age was found out.</summary>
    internal long Frame { get; set; }
}

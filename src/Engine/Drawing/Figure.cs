namespace Lumenwise.Engine.Drawing;

/// <summary>Everything drawn below its object stands together: nothing else gets in between. The parts' orders count only among themselves.</summary>
public sealed class Figure : Component
{
    /// <summary>Among all that is drawn in the world.</summary>
    public int order;

    /// <summary>Its drawing looks to the left. Most look to the right.</summary>
    public bool isDrawnLeft;

    /// <summary>Which way it looks now. To turn round, it is mirrored.</summary>
    public bool LooksLeft
    {
        get => Object.Scale.X < 0 != isDrawnLeft;
        set
        {
            if (value != LooksLeft)
                Object.Scale *= new Vector3(-1, 1, 1);
        }
    }

    /// <summary>The number of its oldest part in this frame.</summary>
    internal int Age { get; set; }

    /// <summary>In which its age was found out.</summary>
    internal long Frame { get; set; }
}

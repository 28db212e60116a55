namespace Lumenwise.Engine.Content;

/// <summary>Something authored that is there once, for all who name it: a picture, a sound, an animation, a table.</summary>
public abstract class Asset
{
    /// <summary>Once freed, with the bundle that it came from, it draws nothing and is silent.</summary>
    public bool IsFreed { get; internal set; }
}

/// <summary>Marks an asset that is a file of public fields, like a component's, and names the folder of such files.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FolderAttribute(string name) : Attribute
{
    public string Name => name;
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Gives all things directly below it names of their own, so that the things of two words can be told apart.</summary>
public sealed class BatchRenameUtility : Component
{
    /// <summary>Comes before each name.</summary>
    public string spellWord = "";

    [Callable]
    public void RenameChildren()
    {
        foreach (var child in Object.Children)
            child.Name = $"{spellWord}_{child.Name}";
    }
}

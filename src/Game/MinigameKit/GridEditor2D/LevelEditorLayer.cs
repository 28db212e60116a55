namespace Lumenwise.Game.MinigameKit.GridEditor2D;

/// <summary>One of the layers of a level of tiles.</summary>
public sealed class LevelEditorLayer : Component
{
    public bool locked;
    public bool dirty = true;
    public int sortingLayer;

    /// <summary>What lies in it can't be edited; the layer itself can.</summary>
    [Callable]
    public void Lock()
    {
        locked = true;
        foreach (var thing in Object.Branch().Where(thing => thing != Object))
            NotEditable.Mark(thing);
    }

    [Callable]
    public void Unlock()
    {
        locked = false;
        Object.Branch().ForEach(NotEditable.Clear);
    }

    /// <summary>All its pictures take their place before or behind those of other layers.</summary>
    [Callable]
    public void SetSortingLayer()
    {
        foreach (var picture in Object.Branch().SelectMany(thing => thing.Components).OfType<Drawn>())
            picture.order = sortingLayer;
    }

    [Callable]
    public void ClearLayer() => Object.Destroy();
}

namespace Lumenwise.Game.MinigameKit.GridEditor2D;

public enum DrawOption { select, paint, paintover, erase }

/// <summary>How a level of tiles is drawn: what an editor for it keeps with the level.</summary>
public sealed class Grid : Component
{
    public bool optimized = true;
    public bool snapToGrid = true;

    // Of a cell, in units.
    public float width = 1;
    public float height = 1;

    public Color color = Color.White;
    public int itemsPerRow = 4;
    public bool OptimizeColliderAsDefault = true;
    public DrawOption selected = DrawOption.paint;
    public bool showGrid = true;
    public bool complexView = true;
    public float spriteMapZoomFactor = 1;
    public Vector2 ColliderBatchingSize = new(20, 20);

    public List<LevelEditorLayer> layerList = [];
    public List<LevelEditorLayer> levelLayerList = [];

    // Templates to draw with: all, and those under the keys 0 to 9.
    public List<GameObject> prefabs = [];
    public List<List<GameObject>> numberedPrefabs = [.. Enumerable.Range(0, 10).Select(_ => new List<GameObject>())];

    /// <summary>Nothing of the level can be edited.</summary>
    [Callable]
    public void Lock() => Object.Branch().ForEach(NotEditable.Mark);

    [Callable]
    public void UnLock() => Object.Branch().ForEach(NotEditable.Clear);
}

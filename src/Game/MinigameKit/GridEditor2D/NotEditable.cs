namespace Lumenwise.Game.MinigameKit.GridEditor2D;

/// <summary>A mark: an editor leaves this object alone.</summary>
public sealed class NotEditable : Component
{
    internal static void Mark(GameObject thing)
    {
        if (thing.Get<NotEditable>() is null)
            thing.Add(new NotEditable());
    }

    internal static void Clear(GameObject thing) => thing.Get<NotEditable>()?.Remove();
}

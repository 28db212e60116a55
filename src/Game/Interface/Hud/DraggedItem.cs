using Lumenwise.Game.WorldActivities.Carrying;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>Something of the player's that a finger can drag to where it belongs: he goes there and uses it.</summary>
public sealed class DraggedItem : Component
{
    /// <summary>None for whatever is in his hand.</summary>
    public int item = RuntimeInventory.None;

    /// <summary>Follows the finger.</summary>
    public required GameObject shadow;

    private GameObject? dragged;
    private Touch? touch;

    private int Item => item == RuntimeInventory.None ? RuntimeInventory.Instance.Selected : item;

    protected override void OnPress(Touch touch) => this.touch = touch;

    protected override void OnFrame()
    {
        if (touch is null || Run.Pointing.HolderOf(touch.Finger) != Object)
        {
            LetGo();
            return;
        }

        if (dragged is null && !touch.IsInPlace)
        {
            dragged = shadow.Copy(Object.Canvas!.Object);
            dragged.Get<Image>()!.art = RuntimeInventory.Instance.items.Find(Item)?.picture;
        }

        dragged?.WorldPosition = new Vector3(Object.Canvas!.FromView(touch.At), 0);
    }

    protected override void OnRelease(Touch touch)
    {
        if (dragged is not null && ItemUse.FindAt(touch.At, Item) is { } hotspot)
        {
            RuntimeInventory.Instance.Selected = Item;
            hotspot.Tap();
        }

        LetGo();
    }

    protected override void OnDisabled() => LetGo();

    private void LetGo()
    {
        dragged?.Destroy();
        (dragged, touch) = (null, null);
    }
}

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Each time that it is shown, the thing in the player's hand is a feast.</summary>
public sealed class FoundPiece : Component
{
    /// <summary>What is seen then, made anew each time.</summary>
    public required GameObject feast;

    private GameObject? shown;

    protected override void OnEnabled()
    {
        shown = feast.Copy(Object);
        shown.Find("Found")!.Get<Image>()!.art = RuntimeInventory.Instance.items.Find(RuntimeInventory.Instance.Selected)?.picture;
        Player.Instance.Object.PlayState("hop");
    }

    protected override void OnDisabled() => shown?.Destroy();
}

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>An item flies out of the player's hand to a friend. It is his own until it gets there: whoever closes the game meanwhile has it still.</summary>
[Title("Give")]
public sealed class ActionGive : AdventureAction
{
    private const double Time = 0.4; // game seconds
    private const int InFront = 600; // of everybody

    [Parameter(nameof(itemParameterID)), KnownNumber("item")] public int item;
    public int itemParameterID = -1;

    [Parameter(nameof(toParameterID))] public GameObject? to;
    public int toParameterID = -1;

    private GameObject? gift;

    protected override bool IsFinished => !gift.Exists();

    protected override void Act()
    {
        var inventory = RuntimeInventory.Instance;
        gift?.Destroy();
        gift = null;
        if (!to.Exists() || Run.Newest<Handable>()?.held.Object is not { } hand)
        {
            inventory.Remove(item);
            return;
        }

        gift = new GameObject("Gift", Run.Scenes.Current) { WorldPosition = hand.WorldPosition, Scale = new Vector3(Math.Abs(hand.WorldPlace.Scale.Y)) };
        gift.Add(new Picture { art = inventory.items.Find(item)?.picture, order = InFront });
        inventory.Selected = RuntimeInventory.None;

        var middle = new Vector3(to.WorldPlace.Outward(to.Get<BoxCollider>()?.offset ?? Vector2.Zero), 0);
        gift.TweenWorldPosition(middle, Time).Then(() =>
        {
            inventory.Remove(item);
            Run.Content.Template("effect/hearts")?.FlyOff(Run.Scenes.Current, middle);
            gift.Destroy();
        });
    }
}

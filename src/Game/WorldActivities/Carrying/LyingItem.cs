using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Something that lies about. After a tap the player takes it. A finger can carry it, too: to another spot, or to where it is used.</summary>
public sealed class LyingItem : GuideSign
{
    private const double FallTime = 0.4;
    private const int InFront = 550; // of the player
    private const float Room = 0.7f; // units from one thing to the next: each can be seen and touched
    private const int MostSteps = 6; // aside

    /// <summary>Shows it. What is drawn below its place stands on the ground.</summary>
    public required Picture thing;

    public Clip? land;

    /// <summary>Stands over what is to be brought to its place, so that nobody forgets it.</summary>
    public GameObject? mark;
    public Vector3 markPosition;

    private bool isDragged;
    private int order;
    private DroppableData record = new();
    private SnapPlace? snapPlace;

    /// <summary>The goal needs it here.</summary>
    public override bool IsLit => Run.Scenes.Current.FindAll<GoalSign>().Exists(sign => sign.WaitsFor(record.handableID));

    public override void Call() => Object.Get<Lively>()?.Answer();

    [Callable]
    public void PickUp()
    {
        GoAway();
        HandableSpawner.Instance.AddHandable(record.handableID);
    }

    /// <summary>The nearest spot on the ground that will do: to one side, or to the other.</summary>
    internal static Vector2 FindSpot(Vector2 to, Predicate<Vector2> willDo)
    {
        var spots = Enumerable.Range(0, 2 * MostSteps).Select(step => OnGround(to with { X = to.X + (step + 1) / 2 * Room * (step % 2 == 0 ? 1 : -1) })).ToList();
        return spots[Math.Max(0, spots.FindIndex(willDo))];
    }

    /// <summary>Somebody stands before whatever has its middle there: each touch is his.</summary>
    internal static bool IsBehindFriend(Vector2 middle) =>
        Run.Current.Physics.InBox(middle, new Vector2(Room)).Exists(there => there.Object.Figure is not null && !there.Object.IsWithPlayer());

    internal void Show(DroppableData dropped, Item item)
    {
        (record, order, snapPlace) = (dropped, thing.order, SnapPlace.For(item.id));
        thing.art = item.picture;
        thing.Object.Position = new Vector3(0, -thing.Bounds.Min.Y * thing.Object.Scale.Y, 0);
        Object.Get<Hotspot>()!.Enabled = !dropped.snapped;
        if (!snapPlace.Exists())
            return;

        mark?.Copy(Object, markPosition);
        thing.TweenColour(MuralHandler.TweenColor, MuralHandler.TweenDuration).Eased(Ease.InOutSine).After(1).Yoyo();
    }

    /// <summary>Somebody may have come to stand before it: then it lies beside him.</summary>
    internal void ComeForward() => Object.WorldPosition = record.handableTransform = FindRoom(record.handableTransform.Flat);

    /// <summary>Falls from there to the ground, and stays.</summary>
    internal void Fall(Vector3 start, Vector2 to)
    {
        var ground = FindRoom(to);
        record.handableTransform = ground;
        Object.WorldPosition = start with { Z = 0 };
        Object.TweenPosition(ground, FallTime).Eased(Ease.OutBounce);
        Run.Sound.Play(land);
        SaveSystem.SaveAutoSave();
    }

    protected override void OnDrag(Touch touch)
    {
        if (record.snapped || !isDragged && touch.IsInPlace || ActionRunner.Instance.IsBlocked)
            return;

        isDragged = true;
        Object.StopTweens();
        thing.order = InFront;
        Object.WorldPosition = new Vector3(Run.Stage.MainCamera!.ToWorld(touch.At), 0);
        if (!snapPlace.Exists() || Vector3.Distance(Object.WorldPosition, snapPlace.Object.WorldPosition) >= snapPlace.distance)
            return;

        GoAway();
        Chronicle.Tell("Collectables", Object.Name, "SnappedInTreasureRoom", "none", "none");
        snapPlace.run.Play(snapPlace.with);
    }

    protected override void OnRelease(Touch touch)
    {
        if (!isDragged)
            return;

        (isDragged, thing.order) = (false, order);
        if (ItemUse.FindAt(touch.At, record.handableID) is not { } user)
        {
            Fall(Object.WorldPosition, Object.WorldPosition.Flat);
            return;
        }

        PickUp();
        user.Tap();
    }

    // Where nothing lies yet, and where it can be taken again.
    private Vector3 FindRoom(Vector2 to)
    {
        var others = DroppableManager.ItemsDropped.FindAll(other => other != record && other.sceneName == record.sceneName);
        return new Vector3(FindSpot(to, spot => CanBeTaken(spot) && others.TrueForAll(other => Vector2.Distance(other.handableTransform.Flat, spot) > Room * 0.9f)), 0);
    }

    // The player gets to its side: through no wall, and past no way out.
    private bool CanBeTaken(Vector2 spot)
    {
        var side = OnGround(spot + Object.Get<Hotspot>()!.walkTo!.Object.Position.Flat);
        return !IsBehindFriend(spot + Object.Get<BoxCollider>()!.offset) && !Run.Scenes.Current.FindAll<Area>().Exists(area => area.Enabled && area.Contains(side));
    }

    private static Vector2 OnGround(Vector2 place) => Run.Current.Newest<Floor>()?.Nearest(place) ?? place;

    private void GoAway()
    {
        DroppableManager.ItemsDropped.Remove(record);
        Object.Destroy();
    }
}

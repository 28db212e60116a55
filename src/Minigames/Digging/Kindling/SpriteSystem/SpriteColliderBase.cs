namespace Corvane.Kindling.SpriteSystem;

/// <summary>A shape that belongs to a group. Whoever watches two groups tells it whom it has met.</summary>
public abstract class SpriteColliderBase : Component
{
    private static readonly PerVisit<List<SpriteColliderBase>> toClear = new(() => []);
    private static readonly PerVisit<List<SpriteColliderBase>> toReset = new(() => []);
    private static readonly PerVisit<long> _frameCount = new(() => -1);

    public bool collisionEnabled = true;
    public string group = "Enemy";

    /// <summary>None for one on the same object.</summary>
    public Collider? spriteCollider;

    /// <summary>Those that are to go when this frame's meetings are over.</summary>
    public static List<SpriteColliderBase> clearList => toClear.Value;

    /// <summary>Those that show something for one frame.</summary>
    public static List<SpriteColliderBase> resetList => toReset.Value;

    public bool isMarkedForDeath { get; set; }

    /// <summary>It has failed, but stays.</summary>
    public bool isCollisionSuspended { get; set; }

    /// <summary>Lets the members of one group meet those of another. Only the first ones are told.</summary>
    public static void Check(string a, string b)
    {
        if (Group.Get(a) is { } first && Group.Get(b) is { } second)
            Check(first, second);
    }

    public static void Check(Group groupA, Group groupB)
    {
        for (var i = 0; i < groupA.collider.Count; i++)
        {
            var a = groupA.collider[i];
            for (var j = 0; j < groupB.collider.Count; j++)
                if (Overlap(a, groupB.collider[j]))
                    Resolve(a, groupB.collider[j]);
        }
    }

    /// <summary>Ends what was to be seen for one frame. Once a frame is enough, whoever asks.</summary>
    public static void ResetList()
    {
        var frame = Run.Current.Clock.Frame;
        if (frame == _frameCount.Value)
            return;

        _frameCount.Value = frame;
        foreach (var shown in resetList)
            shown.OnReset();
        resetList.Clear();
    }

    /// <summary>Back into the pool with those that come from one. The others end.</summary>
    public static void ClearList()
    {
        var list = clearList;
        for (var i = 0; i < list.Count; i++)
        {
            list[i].Object.Retire();
            list[i].isMarkedForDeath = !list[i].Object.IsPooled;
        }

        list.Clear();
    }

    /// <summary>It goes when this frame's meetings are over.</summary>
    public void Destroy()
    {
        if (isMarkedForDeath)
            return;

        isMarkedForDeath = true;
        clearList.Add(this);
    }

    public virtual bool AllowCollision() =>
        Object.IsActive && !isMarkedForDeath && collisionEnabled && !isCollisionSuspended && group.Length > 0;

    protected internal virtual void OnCollision(SpriteColliderBase collider) { }

    protected virtual void OnReset() { }

    protected override void OnEnabled()
    {
        isCollisionSuspended = false;
        Group.Add(group, this);
    }

    protected override void OnDisabled() => Group.Remove(group, this);

    protected override void OnDestroyed() => clearList.Remove(this);

    // First their boxes: most are far from each other, and those are quickly compared.
    private static bool Overlap(SpriteColliderBase a, SpriteColliderBase b) =>
        a != b && a.spriteCollider is { } mine && b.spriteCollider is { } other && mine != other && mine.Bounds.Meets(other.Bounds) && mine.DistanceTo(other) == 0;

    private static void Resolve(SpriteColliderBase a, SpriteColliderBase b)
    {
        if (a.Exists() && b.Exists() && a.AllowCollision() && b.AllowCollision())
            a.OnCollision(b);
    }

    /// <summary>Those that meet the same others. It is there as soon as somebody has joined it.</summary>
    public sealed class Group(string id)
    {
        private static readonly PerVisit<List<Group>> all = new(() => []);

        public readonly List<SpriteColliderBase> collider = [];
        public readonly string id = id;

        public static List<Group> list => all.Value;

        public static void Add(string id, SpriteColliderBase data)
        {
            if (Get(id) is not { } group)
                list.Add(group = new Group(id));
            group.collider.Add(data);
        }

        public static void Remove(string id, SpriteColliderBase data) => Get(id)?.collider.Remove(data);

        public static Group? Get(string id)
        {
            foreach (var group in list)
                if (group.id == id)
                    return group;

            return null;
        }
    }
}

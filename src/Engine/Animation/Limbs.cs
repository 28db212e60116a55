namespace Lumenwise.Engine.Animation;

/// <summary>All parts that an animator has ever moved, and those that the current state moves.</summary>
internal sealed class Limbs(GameObject animated)
{
    private readonly List<Limb> all = [];
    private readonly List<(AnimationTrack Track, Limb Limb)> moved = [];
    private float blend;
    private float blended;
    private AnimationState state = null!;

    public bool IsBlending => blended < blend;

    /// <summary>From now on they do what this state tells. Within so many seconds they go over to it.</summary>
    public void Take(AnimationState next, float blend)
    {
        (state, this.blend, blended) = (next, blend, 0);
        all.RemoveAll(static limb => limb.Thing.IsDestroyed);
        foreach (var limb in all)
            limb.Leave();

        moved.Clear();
        foreach (var track in next.tracks)
        {
            if (track.part is not null || track.parts.Count == 0)
                Bind(track, track.part);
            foreach (var part in track.parts)
                Bind(track, part);
        }
    }

    /// <summary>Puts them as they stand at this moment of the state, so many seconds after the last time.</summary>
    public void Pose(float time, float seconds)
    {
        blended += seconds;
        foreach (var (track, limb) in moved)
            track.AddTo(ref limb.Next, time, state.Length);
        var share = IsBlending ? blended / blend : 1;
        for (var i = 0; i < all.Count; i++) // a part that appears may start anything
            all[i].Take(share);
    }

    /// <summary>Lets them stand as they do by themselves.</summary>
    public void Release()
    {
        foreach (var limb in all)
            limb.Take(1);
    }

    private void Bind(AnimationTrack track, string? part)
    {
        if ((part is null ? animated : animated.Find(part)) is not { } thing)
            return;

        var limb = all.Find(known => known.Thing == thing);
        if (limb is null)
            all.Add(limb = new Limb(thing));
        moved.Add((track, limb));
    }
}

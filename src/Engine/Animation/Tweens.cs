namespace Lumenwise.Engine.Animation;

/// <summary>Plays all tweens of a run, oldest first.</summary>
public sealed class Tweens
{
    private readonly Clock clock;
    private readonly List<Tween> tweens = [];

    internal Tweens(Clock clock) => this.clock = clock;

    /// <summary>Stops all tweens of this name.</summary>
    public void Stop(string id)
    {
        foreach (var tween in tweens.FindAll(tween => tween.Id == id))
            tween.Stop();
    }

    internal void Add(Tween tween) => tweens.Add(tween);

    /// <summary>Those of an object are its components' too.</summary>
    internal List<Tween> Of(object target) =>
        tweens.FindAll(tween => !tween.HasEnded && (tween.Target == target || (tween.Target as Component)?.Object == target));

    internal void Play()
    {
        var someEnded = false;
        var count = tweens.Count; // a tween's end may start others
        for (var i = 0; i < count; i++)
        {
            var tween = tweens[i];
            if (tween.IsTargetGone)
                tween.Stop();
            else if (!tween.HasEnded && !tween.IsPaused && !tween.IsHeld)
                tween.Play(tween.StartFrame == clock.Frame ? 0 : tween.IsReal ? clock.RealFrameTime : clock.FrameTime);
            someEnded |= tween.HasEnded || tween.IsHeld;
        }

        if (someEnded)
            tweens.RemoveAll(static tween => tween.TryLeaveList());
    }
}

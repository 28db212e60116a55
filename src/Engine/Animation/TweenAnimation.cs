namespace Lumenwise.Engine.Animation;

/// <summary>A tween that an author wrote: it starts with its object. What is left out stays as it is.</summary>
public sealed class TweenAnimation : Component, IChecked
{
    /// <summary>Within its parent; on a canvas, from its anchors.</summary>
    public Vector2? at;

    public float? turn;
    public Vector2? scale;
    public Vector2? size;
    public Color? colour;

    /// <summary>Of all below it where the object has a group, otherwise of its picture.</summary>
    public float? opacity;

    public double seconds = 1;
    public double delay;
    public Ease ease = Ease.OutQuad;

    /// <summary>-1 is endless.</summary>
    public int legs = 1;

    public bool isYoyo;

    /// <summary>What stands here is added to what there is.</summary>
    public bool isRelative;

    /// <summary>It comes from what stands here to what there is.</summary>
    public bool isInward;

    public bool isRealTime;

    /// <summary>Otherwise it waits until it is restarted.</summary>
    public bool startsItself = true;

    private readonly List<Tween> tweens = [];

    public IEnumerable<string> FindMistakes()
    {
        if (size is not null && Object.Frame is null)
            yield return "only a Frame has a size";
        if (colour is not null && Object.Get<Drawn>() is null)
            yield return "there is nothing here that has a colour";
        if (opacity is not null && Object.Get<Group>() is null && Object.Get<Drawn>() is null)
            yield return "there is nothing here that could fade";
    }

    [Callable]
    public void Restart()
    {
        MakeTweens();
        foreach (var tween in tweens)
            tween.Restart();
    }

    /// <summary>Goes back to the start and waits there.</summary>
    [Callable]
    public void Rewind()
    {
        MakeTweens();
        foreach (var tween in tweens)
            tween.Rewind();
    }

    /// <summary>Is at its end at once, also if it has never begun.</summary>
    [Callable]
    public void Finish()
    {
        MakeTweens();
        foreach (var tween in tweens)
            tween.Complete();
    }

    [Callable]
    public void Pause() => SetPaused(true);

    /// <summary>Goes on after a pause, or starts.</summary>
    [Callable]
    public void Play()
    {
        MakeTweens();
        SetPaused(false);
    }

    protected internal override void OnFirstFrame()
    {
        if (startsItself)
            Play();
    }

    private void SetPaused(bool isPaused)
    {
        foreach (var tween in tweens)
            tween.IsPaused = isPaused;
    }

    private void MakeTweens()
    {
        if (tweens.Count > 0)
            return;

        if (at is { } place)
            Add(Object.Frame is { } frame ? frame.TweenAt(place, seconds) : Object.TweenPosition(new Vector3(place, isRelative ? 0 : Object.Position.Z), seconds));
        if (turn is { } degrees)
            Add(Object.TweenTurn(degrees, seconds));
        if (scale is { } factor)
            Add(Object.TweenScale(new Vector3(factor, isRelative ? 0 : Object.Scale.Z), seconds));
        if (size is { } room)
            Add(Object.Frame!.TweenSize(room, seconds));
        if (colour is { } paint)
            Add(Object.Get<Drawn>()!.TweenColour(paint, seconds));
        if (opacity is { } solid)
            Add(Object.Get<Group>() is { } group ? group.TweenOpacity(solid, seconds) : Object.Get<Drawn>()!.TweenOpacity(solid, seconds));
    }

    private void Add(Tween tween)
    {
        tween.Eased(ease).After(delay).Repeat(legs);
        if (isYoyo)
            tween.Yoyo(legs);
        if (isRelative)
            tween.Relative();
        if (isInward)
            tween.Inward();
        if (isRealTime)
            tween.InRealTime();
        tweens.Add(tween);
    }
}

namespace Lumenwise.Engine.Scripts;

/// <summary>Where on the screen a player would put his finger.</summary>
internal static class Target
{
    /// <summary>A thing's middle, "at 640 360" in view points, or a point of the world.</summary>
    public static Vector2 TakePoint(Run run, Words words)
    {
        if (words.TryTake("at"))
            return TakePair(words);
        if (!words.IsNumberNext)
            return Fingertip.MiddleOf(Names.Find(run, words.Take("a place")));

        var camera = run.Stage.MainCamera ?? throw new ScriptException("no camera looks at the world");
        return camera.ToView(TakePair(words));
    }

    /// <summary>Where a finger has room on a thing, the middle if it can be.</summary>
    public static Vector2 Reach(Run run, string name)
    {
        var thing = Names.Find(run, name);
        if (!thing.IsActive)
            throw new ScriptException($"{name} is hidden");
        if (Fingertip.Find(thing, IsMeant) is { } spot)
            return spot;

        var at = Fingertip.FindCover(thing, IsMeant)!.Value;
        throw new ScriptException(new Box(Vector2.Zero, run.Screen.Size).Contains(at)
            ? $"{name} is covered by {run.Pointing.Find(at)!.Name}"
            : $"{name} is out of view, at {at.X:0} {at.Y:0}");

        // What doesn't answer itself may stand on or hold something that does, as a button's label.
        bool IsMeant(GameObject? taker) => taker is null || thing.IsPartOf(taker) || taker.IsPartOf(thing) || taker.Get<ITapsThrough>() is not null;
    }

    private static Vector2 TakePair(Words words) => new((float)words.TakeNumber(), (float)words.TakeNumber());
}

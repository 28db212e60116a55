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
            return Middle(Names.Find(run, words.Take("a place")));

        var camera = run.Stage.MainCamera ?? throw new ScriptException("no camera looks at the world");
        return camera.ToView(TakePair(words));
    }

    /// <summary>The middle of a thing that a press there would reach.</summary>
    public static Vector2 Reach(Run run, string name)
    {
        var thing = Names.Find(run, name);
        if (!thing.IsActive)
            throw new ScriptException($"{name} is hidden");

        var at = Middle(thing);
        if (at.X < 0 || at.Y < 0 || at.X > run.Screen.Size.X || at.Y > run.Screen.Size.Y)
            throw new ScriptException($"{name} is out of view, at {at.X:0} {at.Y:0}");

        // What doesn't answer itself may stand on or hold something that does, as a button's label.
        var taker = run.Pointing.Find(at);
        if (taker is not null && !thing.IsPartOf(taker) && !taker.IsPartOf(thing) && taker.Get<ITapsThrough>() is null)
            throw new ScriptException($"{name} is covered by {taker.Name}");
        return at;
    }

    private static Vector2 TakePair(Words words) => new((float)words.TakeNumber(), (float)words.TakeNumber());

    private static Vector2 Middle(GameObject thing)
    {
        var place = thing.WorldPlace;
        var middle = thing.Frame is { } frame ? place.Outward(frame.Box.Middle)
            : thing.Get<Collider>() is { } collider ? place.Outward(collider.offset)
            : thing.Get<Drawn>() is { } drawn ? place.Outward(drawn.Bounds.Middle)
            : place.Outward(Vector2.Zero);
        if (thing.Canvas is { } canvas)
            return canvas.ToView(middle);

        var camera = thing.Run.Stage.MainCamera ?? throw new ScriptException("no camera looks at the world");
        return camera.ToView(middle);
    }
}

namespace Lumenwise.Engine.Animation;

/// <summary>Starts tweens. Each changes its target from what it then is to what is given here, within so many seconds.</summary>
public static class Tweening
{
    /// <summary>Moves it within its parent.</summary>
    public static Tween TweenPosition(this GameObject thing, Vector3 to, double seconds) =>
        new(thing.Run, thing, seconds, new Vector4(to, 0), () => new Vector4(thing.Position, 0), now => thing.Position = Three(now));

    /// <summary>Moves it to a place in the world.</summary>
    public static Tween TweenWorldPosition(this GameObject thing, Vector3 to, double seconds) =>
        new(thing.Run, thing, seconds, new Vector4(to, 0), () => new Vector4(thing.WorldPosition, 0), now => thing.WorldPosition = Three(now));

    /// <summary>Moves it sideways within its parent, whatever else moves it up and down.</summary>
    public static Tween TweenX(this GameObject thing, float to, double seconds) =>
        new(thing.Run, thing, seconds, One(to), () => One(thing.Position.X), now => thing.Position = thing.Position with { X = now.X });

    /// <summary>Moves it up or down within its parent, whatever else moves it sideways.</summary>
    public static Tween TweenY(this GameObject thing, float to, double seconds) =>
        new(thing.Run, thing, seconds, One(to), () => One(thing.Position.Y), now => thing.Position = thing.Position with { Y = now.X });

    /// <summary>Moves it through these points of its parent, everywhere at the same speed unless it is eased.</summary>
    public static Tween TweenPath(this GameObject thing, IEnumerable<Vector3> points, double seconds)
    {
        var path = new Route(points);
        return new Tween(thing.Run, thing, seconds, One(1), () => default, now => thing.Position = path.At(now.X)).Eased(Ease.Linear);
    }

    /// <summary>Turns it by the difference in degrees, be it several times round.</summary>
    public static Tween TweenTurn(this GameObject thing, float to, double seconds) =>
        new(thing.Run, thing, seconds, One(to), () => One(thing.Turn), now => thing.Turn = now.X);

    /// <summary>Turns it the shorter way round.</summary>
    public static Tween TweenTurnShortWay(this GameObject thing, float to, double seconds) =>
        new(thing.Run, thing, seconds, One(to), () => One(thing.Turn), now => thing.Turn = now.X) { TurnsShortWay = true };

    public static Tween TweenScale(this GameObject thing, Vector3 to, double seconds) =>
        new(thing.Run, thing, seconds, new Vector4(to, 0), () => new Vector4(thing.Scale, 0), now => thing.Scale = Three(now));

    /// <summary>The same size in all directions.</summary>
    public static Tween TweenScale(this GameObject thing, float to, double seconds) => thing.TweenScale(new Vector3(to), seconds);

    /// <summary>Moves it on its canvas, measured from its anchors.</summary>
    public static Tween TweenAt(this Frame frame, Vector2 to, double seconds) =>
        new(frame.Run, frame, seconds, Two(to), () => Two(frame.At), now => frame.At = new Vector2(now.X, now.Y));

    public static Tween TweenSize(this Frame frame, Vector2 to, double seconds) =>
        new(frame.Run, frame, seconds, Two(to), () => Two(frame.Size), now => frame.Size = new Vector2(now.X, now.Y));

    public static Tween TweenColour(this Drawn drawn, Color to, double seconds) =>
        new(drawn.Run, drawn, seconds, to.ToVector4(), () => drawn.colour.ToVector4(), now => drawn.colour = new Color(now));

    /// <summary>Makes it solid (1) or lets it vanish (0). Its colour stays.</summary>
    public static Tween TweenOpacity(this Drawn drawn, float to, double seconds) =>
        new(drawn.Run, drawn, seconds, One(to), () => One(drawn.colour.A / 255f), now => drawn.colour = drawn.colour.Fade(now.X));

    /// <summary>Makes all below it solid (1) or lets it vanish (0).</summary>
    public static Tween TweenOpacity(this Group group, float to, double seconds) =>
        new(group.Run, group, seconds, One(to), () => One(group.opacity), now => group.opacity = now.X);

    /// <summary>Makes all of a figure solid (1) or lets it vanish (0).</summary>
    public static Tween TweenOpacity(this Figure figure, float to, double seconds) =>
        new(figure.Run, figure, seconds, One(to), () => One(figure.opacity), now => figure.opacity = now.X);

    /// <summary>Hands a number to the function, in every frame another one.</summary>
    public static Tween TweenNumber(this Component owner, float from, float to, double seconds, Action<float> step) =>
        new(owner.Run, owner, seconds, One(to), () => One(from), now => step(now.X));

    /// <summary>Shakes it around its place. It ends where it was, also if it is stopped.</summary>
    /// <param name="strength">The first and widest swing.</param>
    /// <param name="swings">In a second.</param>
    /// <param name="randomness">How far the direction may change from swing to swing, in degrees. With 0 it goes to and fro.</param>
    public static Tween Shake(this GameObject thing, Vector2 strength, double seconds, int swings = 10, float randomness = 90, bool fades = true) =>
        Shake(thing, strength, seconds, swings, randomness, fades, moved => thing.Position += new Vector3(moved, 0));

    /// <summary>Shakes its turn, by so many degrees to each side.</summary>
    public static Tween ShakeTurn(this GameObject thing, float strength, double seconds, int swings = 10, bool fades = true) =>
        Shake(thing, new Vector2(strength, 0), seconds, swings, 0, fades, turned => thing.Turn += turned.X);

    public static Tween ShakeScale(this GameObject thing, Vector2 strength, double seconds, int swings = 10, float randomness = 90, bool fades = true) =>
        Shake(thing, strength, seconds, swings, randomness, fades, grown => thing.Scale += new Vector3(grown, 0));

    /// <summary>Stops all tweens of this object and of its components, where they are.</summary>
    public static void StopTweens(this GameObject thing)
    {
        foreach (var tween in thing.Run.Tweens.Of(thing))
            tween.Stop();
    }

    /// <summary>Stops what changes this component alone.</summary>
    public static void StopTweens(this Component component)
    {
        foreach (var tween in component.Run.Tweens.Of(component))
            tween.Stop();
    }

    /// <summary>Brings all tweens of this object and of its components to their end at once.</summary>
    public static void CompleteTweens(this GameObject thing)
    {
        foreach (var tween in thing.Run.Tweens.Of(thing))
            tween.Complete();
    }

    // Only differences are added, so that other things may move it meanwhile.
    private static Tween Shake(GameObject thing, Vector2 strength, double seconds, int swings, float randomness, bool fades, Action<Vector2> add)
    {
        var way = Route.Shake(thing.Run.Stage.Chance, strength, Math.Max(2, (int)(swings * seconds)), randomness, fades);
        var now = Vector2.Zero;
        return new Tween(thing.Run, thing, seconds, One(1), () => default, share => GoTo(way.StepAt(share.X))) { Stopped = () => GoTo(Vector2.Zero) }
            .Eased(Ease.Linear);

        void GoTo(Vector2 next)
        {
            add(next - now);
            now = next;
        }
    }

    private static Vector4 One(float number) => new(number, 0, 0, 0);
    private static Vector4 Two(Vector2 numbers) => new(numbers, 0, 0);
    private static Vector3 Three(Vector4 numbers) => new(numbers.X, numbers.Y, numbers.Z);
}

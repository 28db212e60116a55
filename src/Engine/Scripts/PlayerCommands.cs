/*
 * Turns script lines into input events for the run and gives back the frames to wait for. Press,
 * move and release share player.Finger, the finger in use, and player.Fingers, where each was
 * last: a press records the place, a move starts there and updates it, a release reads it. Methods
 * with a yield run only as the player steps through them, while Tap, Press, Move and Drag read
 * their words and find their targets at once.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Scripts;

/// <summary>Fingers, keys and the device in the player's hands.</summary>
internal static class PlayerCommands
{
    // As a device feels it that is shaken hard, in its own gravity.
    private const float ShakeStrength = 3;
    private const int Shakes = 12;

    private static readonly Vector3 upright = new(0, -1, 0);

    /// <summary>
    /// Methods that give back waits are added as commands that take time; Tilt and "focus" use the
    /// other overload and are done without waiting for a frame.
    /// </summary>
    public static void AddTo(Vocabulary vocabulary)
    {
        vocabulary.Add("tap", Tap);
        vocabulary.Add("press", Press);
        vocabulary.Add("move", Move);
        vocabulary.Add("release", Release);
        vocabulary.Add("touch", UseFinger);
        vocabulary.Add("drag", Drag);
        vocabulary.Add("type", Type);
        vocabulary.Add("key", PressKey);
        vocabulary.Add("motion", Shake);
        vocabulary.Add("tilt", Tilt);
        vocabulary.Add("focus", (player, words) => player.Run.Take(new FocusEvent(words.TakeText("on or off") == "on")));
    }

    /// <summary>
    /// PressAt waits a frame before Release begins, so the finger is down for that long.
    /// </summary>
    private static IEnumerable<Func<bool>> Tap(ScriptPlayer player, Words words) =>
        PressAt(player, Target.Reach(player.Run, words.Take("an object"))).Concat(Release(player, words));

    private static IEnumerable<Func<bool>> Press(ScriptPlayer player, Words words) => PressAt(player, Target.TakePoint(player.Run, words));

    private static IEnumerable<Func<bool>> PressAt(ScriptPlayer player, Vector2 at)
    {
        player.Run.Take(new MoveEvent(player.Finger, at)); // as a mouse does before its button goes down
        player.Run.Take(new PressEvent(player.Finger, at));
        player.Fingers[player.Finger] = at;
        yield return ScriptPlayer.NextFrame;
    }

    private static IEnumerable<Func<bool>> Move(ScriptPlayer player, Words words)
    {
        var to = Target.TakePoint(player.Run, words);
        return MoveTo(player, to, words.TryTake("in") ? words.TakeNumber("seconds") : 0);
    }

    private static IEnumerable<Func<bool>> MoveTo(ScriptPlayer player, Vector2 to, double seconds)
    {
        var clock = player.Run.Clock;
        var (finger, start) = (player.Finger, clock.RealTime);
        // Read when the move begins, not when its line is read: in a drag, the press has set it by
        // then. A finger without a known place starts at the goal.
        var from = player.Fingers.GetValueOrDefault(finger, to);
        double way;
        do
        {
            // The share of the way by the clock: of 2 seconds, half a second gives 0.25. Zero
            // seconds arrive in the first pass without a division, and the tolerance keeps a
            // rounding gap from costing another frame.
            way = seconds == 0 ? 1 : Math.Min(1, (clock.RealTime - start + Clock.Tolerance) / seconds);
            player.Fingers[finger] = Vector2.Lerp(from, to, (float)way);
            player.Run.Take(new MoveEvent(finger, player.Fingers[finger]));
            yield return ScriptPlayer.NextFrame;
        }
        while (way < 1);
    }

    private static IEnumerable<Func<bool>> Release(ScriptPlayer player, Words words)
    {
        player.Run.Take(new ReleaseEvent(player.Finger, player.Fingers.GetValueOrDefault(player.Finger)));
        yield return ScriptPlayer.NextFrame;
    }

    /// <summary>"touch 1 press ..." does so with the second finger.</summary>
    private static IEnumerable<Func<bool>> UseFinger(ScriptPlayer player, Words words)
    {
        player.Finger = (int)words.TakeNumber("a finger");
        // The waits are passed on here because the command reads player.Finger while it runs: the
        // finger may go back to 0 only after the last step.
        foreach (var wait in player.Do(words))
            yield return wait;
        player.Finger = 0;
    }

    private static IEnumerable<Func<bool>> Drag(ScriptPlayer player, Words words)
    {
        var from = Target.Reach(player.Run, words.Take("an object"));
        // Move is called now, so the goal is found before the finger goes down. Its steps still
        // follow the press, and Release lifts the finger where they ended.
        return words.TryTake("to")
            ? PressAt(player, from).Concat(Move(player, words)).Concat(Release(player, words))
            : throw new ScriptException("a \"to\" is missing");
    }

    private static IEnumerable<Func<bool>> Type(ScriptPlayer player, Words words)
    {
        // An empty text sends nothing and takes no frame.
        foreach (var letter in words.TakeText())
        {
            player.Run.Take(new TypeEvent(letter));
            yield return ScriptPlayer.NextFrame;
        }
    }

    /// <summary>"key Escape", or "key down Left" and later "key up Left".</summary>
    private static IEnumerable<Func<bool>> PressKey(ScriptPlayer player, Words words)
    {
        var (isDown, isUp) = (words.TryTake("down"), words.TryTake("up"));
        var name = words.TakeText("a key");
        if (!Enum.TryParse<Keys>(name, ignoreCase: true, out var key))
            throw new ScriptException($"there is no key {name}");

        // A plain "key Escape" passes both tests and sends down, then up; "key down Left" sends
        // only the first, "key up Left" only the second.
        if (!isUp)
            player.Run.Take(new KeyEvent(key, IsDown: true));
        if (!isDown)
            player.Run.Take(new KeyEvent(key, IsDown: false));
        yield return ScriptPlayer.NextFrame;
        if (isDown == isUp) // the two come in separate frames
            yield return ScriptPlayer.NextFrame;
    }

    private static IEnumerable<Func<bool>> Shake(ScriptPlayer player, Words words)
    {
        if (!words.TryTake("shake"))
            throw new ScriptException("the one motion is \"shake\"");

        // The pull swings between (3, -1, 0) and (-3, -1, 0), each held for 3 frames, which makes
        // 36 frames in all.
        for (var i = 0; i < Shakes; i++)
        {
            var side = i % 2 == 0 ? ShakeStrength : -ShakeStrength;
            player.Run.Take(new MotionEvent(upright + new Vector3(side, 0, 0), Vector3.Zero));
            for (var frame = 0; frame < 3; frame++)
                yield return ScriptPlayer.NextFrame;
        }

        player.Run.Take(new MotionEvent(upright, Vector3.Zero));
    }

    /// <summary>Degrees to the right, then towards the player, from upright.</summary>
    private static void Tilt(ScriptPlayer player, Words words)
    {
        var (right, near) = (MathHelper.ToRadians((float)words.TakeNumber("degrees")), MathHelper.ToRadians((float)words.TakeNumber("degrees")));
        // "tilt 0 0" gives the same as upright, "tilt 90 0" about (1, 0, 0), and "tilt 0 90" about
        // (0, 0, -1).
        player.Run.Take(new MotionEvent(new Vector3(MathF.Sin(right), -MathF.Cos(right) * MathF.Cos(near), -MathF.Sin(near)), Vector3.Zero));
    }
}

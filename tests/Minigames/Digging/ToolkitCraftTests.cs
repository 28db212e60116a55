/*
 * Steers a craft by finger, keys or mouse and checks where it ends and how it is turned. Fly
 * writes a scene around the PlayerControls under test, Swipe or single events are fed to the run,
 * and time passes only when a test advances it. The view is 1280 by 720 pixels at 100 to a unit,
 * so (640, 360) is the point 0, 0 and a larger screen y lies lower in the scene.
 */
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

/// <summary>How a craft is steered.</summary>
public sealed class ToolkitCraftTests
{
    [Theory]
    [InlineData("", 1.1f, 0, 0)]
    [InlineData("'friction': 0", 3, 0, 0)]
    [InlineData("'horizontal': false, 'rotation': false", 0, 0, 90)]
    public void A_finger_pushes_the_craft(string swipe, float farther, float y, float turn)
    {
        using var run = Fly($"'swipeSettings': {{ {swipe} }}");

        Swipe(run, 640, 840);
        run.Advance(1);

        var craft = run.Root.Find("Craft")!;
        // The distance is only a lower bound, while height and turn must match exactly. A push to
        // the right turns the craft from 90 to 0, unless rotation is off.
        Assert.True(craft.Position.X >= farther, $"It is at {craft.Position}.");
        Assert.Equal((y, turn), (craft.Position.Y, craft.Turn));
    }

    [Fact]
    public void The_next_push_begins_where_the_finger_comes_down()
    {
        using var run = Fly("'swipeSettings': { 'friction': 50 }");
        // Each swipe ends where it began, so only the jump from 200 to 1000 between them could
        // move the craft, and it must not count.
        Swipe(run, 200, 200);
        Swipe(run, 1000, 1000);

        Assert.Equal(0, run.Root.Find("Craft")!.Position.X);
    }

    [Fact]
    public void Of_two_crafts_only_the_chosen_one_is_pushed()
    {
        using var run = Fly("'swipeSettings': {}", """, { "name": "Other", "at": [0, 2], "PlayersGroup": {}, "PlayerControls": { "additionalSettings": { "size": [1, 1] } } }""");
        run.Advance(0.1);
        Swipe(run, 640, 740);
        run.Advance(0.5);
        Assert.Equal(0, run.Root.Find("Other")!.Position.X);

        // A screen y of 160 is 200 pixels above the middle, which is where Other stands at y = 2.
        // The tap chooses it but does not move it.
        run.Tap(640, 160);
        Assert.Equal(0, run.Root.Find("Other")!.Position.X);
        Swipe(run, 640, 740);
        run.Advance(0.5);

        Assert.True(run.Root.Find("Other")!.Position.X > 0);
    }

    /// <summary>
    /// Half a second of Right gives 4 units, and a speed of 0.5 halves that. Bounds of 5 less half
    /// of the size 1 stop the craft at 4.5. In Rocket mode the key turns it from 90 to about 0 and
    /// leaves it in place.
    /// </summary>
    [Theory]
    [InlineData("'mode': 'WASD'", 0.5, 4, 0, 90)]
    [InlineData("'mode': 'WASD', 'additionalSettings': { 'size': [1, 1], 'bounds': [5, 3] }", 2, 4.5f, 0, 90)]
    [InlineData("'mode': 'WASD', 'speed': 0.5", 0.5, 2, 0, 90)]
    [InlineData("'mode': 'Rocket'", 0.36, 0, 0, 0)]
    public void Keys_move_it(string controls, double seconds, float x, float y, float turn)
    {
        using var run = Fly(controls);

        run.Take(new KeyEvent(Keys.Right, true));
        run.Advance(seconds);

        Near(run, x, y, turn, 0.2f);
    }

    [Fact]
    public void While_a_key_is_held_the_zigzag_flies_straight_and_then_turns_the_other_way()
    {
        using var run = Fly("'mode': 'ZigZag', 'zigZagSettings': { 'controlKey': 'Space' }");
        run.Advance(1);
        // From 90 it turns by 100 degrees in a second, and after the key is let go the same second
        // leads back to 90.
        Assert.Equal(190, run.Root.Find("Craft")!.Turn, 1f);

        run.Take(new KeyEvent(Keys.Space, true));
        run.Advance(1);
        Assert.Equal(190, run.Root.Find("Craft")!.Turn, 1f);

        run.Take(new KeyEvent(Keys.Space, false));
        run.Advance(1);
        Assert.Equal(90, run.Root.Find("Craft")!.Turn, 4f);
    }

    [Theory]
    [InlineData("'speed': 2", 2, 0)]
    [InlineData("'speed': 20", 3.6f, -1)]
    [InlineData("'speed': 20, 'vertical': false", 3.6f, 0)]
    [InlineData("'speed': 20, 'requireMouseButton': true", 0, 0)]
    public void It_can_follow_the_mouse(string mouse, float x, float y)
    {
        using var run = Fly($"'mode': 'Mouse', 'mouseSettings': {{ {mouse} }}");

        // 360 pixels right of the middle and 100 below it make (3.6, -1). No button goes down
        // here, so the row that requires one stays at 0, 0.
        run.Take(new MoveEvent(0, new Vector2(1000, 460)));
        run.Advance(1);

        // At speed 20 the craft has arrived and must be exact; at speed 2 it is still on its
        // slanting way, so the bound is wide.
        Near(run, x, y, 90, mouse.Contains("20") ? 0.01f : 0.7f);
    }

    /// <summary>
    /// Controls may use single quotes, which become double ones. The text for others goes in
    /// unchanged, so it needs double quotes and a leading comma.
    /// </summary>
    private static Run Fly(string controls, string others = "") => TestRun.Scene($$"""
        { "name": "Cave", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Craft", "turn": 90, "PlayersGroup": {}, "PlayerControls": { {{controls.Replace('\'', '"')}} } }{{others}} ] }
        """);

    private static void Swipe(Run run, float from, float to)
    {
        run.Take(new PressEvent(0, new Vector2(from, 360)));
        run.Frame(0.02);
        // Ten equal moves with a frame after each make it a drag of 0.24 seconds, press and
        // release included.
        for (var step = 1; step <= 10; step++)
        {
            run.Take(new MoveEvent(0, new Vector2(float.Lerp(from, to, step / 10f), 360)));
            run.Frame(0.02);
        }

        run.Take(new ReleaseEvent(0, new Vector2(to, 360)));
        run.Frame(0.02);
    }

    private static void Near(Run run, float x, float y, float turn, float most)
    {
        var craft = run.Root.Find("Craft")!;
        Assert.True(MathF.Abs(craft.Position.X - x) <= most && MathF.Abs(craft.Position.Y - y) <= most && MathF.Abs(craft.Turn - turn) < 6, $"It is at {craft.Position}, turned by {craft.Turn}.");
    }
}

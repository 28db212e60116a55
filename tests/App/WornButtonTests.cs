/*
 * Checks that WornButton keeps a button held when a worn switch lets go for a moment, and that it
 * loses no true click. Both tests bring a clock of their own, in seconds, hand over events with
 * Take and call Look for each frame, while the callback writes down what the button tells. A
 * release that is held back comes out only in a later Look, so the clock has to move before Look
 * is called.
 */
using Lumenwise.App.Device;

namespace Lumenwise.Tests;

public sealed class WornButtonTests
{
    /// <summary>Each step is a time in milliseconds, with "down", "up" or nothing but a frame.</summary>
    [Theory]
    [InlineData("a good mouse", "0 down 80 up 200 down 280 up", "0 down 80 up 200 down 280 up")]
    [InlineData("slips of an old one", "0 down 500 up 515 down 900 up 910 down 1200 up 1210 1260", "0 down 500 up 515 down 1260 up")]
    [InlineData("it closes once more after a click", "0 down 80 up 95 down 110 up 170 400 down 480 up 490 down 495 up 600", "0 down 80 up 95 down 170 up 400 down 600 up")]
    [InlineData("a true double click with it", "0 down 80 up 95 down 180 up 300 400 down 480 up 540 600 down 680 up 800", "0 down 80 up 95 down 300 up 400 down 540 up 600 down 800 up")]
    [InlineData("each comes as a touch, too", "0 down down 500 up up 515 down down 900 up up 910 down down 1200 up up 1210 1260", "0 down 500 up 515 down 1260 up")]
    public void What_a_worn_button_lets_go_for_a_moment_is_held(string mouse, string happened, string expected)
    {
        var (told, now, isHeld) = (new List<string>(), 0.0, false);
        var button = new WornButton(
            (_, isDown, _) =>
            {
                // The left side is read before the assignment, so only a change is written down: a
                // second "down" in a row adds nothing.
                if (isHeld != (isHeld = isDown))
                    told.Add($"{now * 1000:0} {(isDown ? "down" : "up")}");
            },
            () => now);
        foreach (var step in happened.Split(' '))
        {
            if (step is "down" or "up")
                button.Take(1, step == "down", default);
            else
            {
                // The words that follow happen at this time. In the second row the up at 500 is
                // told at once, as nothing has slipped yet; the up at 1200 is not told by the Look
                // at 1210, only by the one at 1260, 60 ms on.
                now = double.Parse(step, System.Globalization.CultureInfo.InvariantCulture) / 1000;
                button.Look();
            }
        }

        Assert.True(string.Join(' ', told) == expected, $"{mouse}: {string.Join(' ', told)}");
    }

    /// <summary>The window asks for events once a frame, so all of a long one come at the same moment.</summary>
    [Theory]
    [InlineData(false, 100)]
    [InlineData(false, 700)]
    [InlineData(true, 700)]
    public void Two_clicks_within_a_long_frame_are_two_clicks(bool isWorn, int second)
    {
        var (told, now) = (new List<string>(), 0.0);
        var button = new WornButton((_, isDown, at) => told.Add($"{(isDown ? "down" : "up")} {at.X}"), () => now);
        button.Look();
        if (isWorn)
            Click(100, 100);
        // A worn button holds its last release back for a while. It has to come out here, before
        // the list is cleared, or it would mix with the first round.
        now += 0.06;
        button.Look();
        told.Clear();
        for (var frame = 0; frame < 3; frame++)
        {
            // With 0.6 s gone since the last Look, events at one and the same moment say nothing
            // about the time between them, so no release may be taken for a slip.
            now += 0.6;
            Click(100, second);
            button.Look();
            now += 0.06;
            button.Look();
            Assert.Equal($"down 100, up 100, down {second}, up {second}", string.Join(", ", told));
            told.Clear();
        }

        void Click(params ReadOnlySpan<int> places)
        {
            foreach (var place in places)
            {
                button.Take(1, true, new Vector2(place, 0));
                button.Take(1, false, new Vector2(place, 0));
            }
        }
    }
}

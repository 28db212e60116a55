/*
 * Checks that a hand finds a spot on a partly covered object only if enough of it is free, and
 * that a press on this spot hits the object and not its cover.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

public sealed class HandTests
{
    /// <summary>A lid lies over a thing of this width, in hundreds of points, and leaves so much of it free.</summary>
    [Theory]
    [InlineData(4, 4, true)]
    [InlineData(4, 0.5, true)]
    [InlineData(0.5, 0.2, false)]
    [InlineData(0.1, 0.1, true)]
    [InlineData(0.1, 0.05, false)]
    public void A_finger_wants_room_on_what_it_touches(double width, double left, bool canBeTouched)
    {
        // The toy spans 0 to width, and the lid's right edge lies at width - left. With 4 and 0.5
        // the lid ends at 3.5, so the strip from 3.5 to 4 stays free.
        using var run = TestRun.Scene(FormattableString.Invariant($$"""
            {
              "name": "Box",
              "children": [
                { "name": "Camera", "Camera": {} },
                { "name": "Toy", "at": [{{width / 2}}, 0], "BoxCollider": { "size": [{{width}}, {{width}}] }, "Hotspot": { "label": "It" } },
                { "name": "Lid", "at": [{{width - left - 5}}, 0, -1], "BoxCollider": { "size": [10, 10] }, "Hotspot": { "label": "It" } }
              ]
            }
            """));

        var at = new Hand(run).Reach(run.Root.Find("Toy")!);

        Assert.Equal(canBeTouched, at is not null);
        if (at is { } spot)
            Assert.Equal("Toy", run.Pointing.Find(spot)!.Name);
    }
}

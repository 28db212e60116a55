/*
 * Asks the physics of one small scene what rays, points, circles, boxes and throws meet. Each test
 * loads Lake anew and compares names, distances or points. Queries see the colliders of the world
 * unless they are given a canvas, and a layer mask narrows them further.
 */
namespace Lumenwise.Tests;

public sealed class RayTests
{
    /// <summary>
    /// Water spans x -5 to 5 and y -1 to 1, Stone x 2.5 to 3.5, and Post is an L whose upper arm
    /// ends at x 7.
    /// </summary>
    private const string Lake = """
        {
          "name": "Lake",
          "children": [
            { "name": "Water", "layer": 4, "BoxCollider": { "size": [10, 2], "isTrigger": true } },
            { "name": "Stone", "at": [3, 0], "BoxCollider": {} },
            { "name": "Post", "at": [6, 0], "layer": 19, "PolygonCollider": { "paths": [[[0, 0], [2, 0], [2, 1], [1, 1], [1, 3], [0, 3]]] } },
            { "name": "Panel", "Canvas": {}, "children": [ { "name": "Ball", "at": [100, 0], "Body": {}, "CircleCollider": { "radius": 30 } } ] }
          ]
        }
        """;

    [Theory]
    [InlineData(0, 0, 9, 0.5f, "Water 0, Stone 2.5, Post 6")] // it starts in water, and the post counts once
    [InlineData(0, 0, 2.5f, 0, "Water 0, Stone 2.5")] // it ends on a face
    [InlineData(0, 0, 0, 0, "Water 0")]
    [InlineData(0, 5, 0, 5, "")]
    [InlineData(6, 0.5f, 5.5f, 0.5f, "Post 0")] // it starts on a face
    public void A_ray_meets_each_thing_once_and_what_it_starts_in_first(float x, float y, float toX, float toY, string hits)
    {
        using var run = TestRun.Scene(Lake);

        var met = run.Physics.Ray(new(x, y), new(toX, toY));
        var first = run.Physics.FirstHit(new(x, y), new(toX, toY));

        Assert.Equal(hits, string.Join(", ", met.Select(hit => $"{hit.Collider.Object.Name} {MathF.Round(hit.Distance, 1)}")));
        // -1 stands for no hit, since 0 is a real distance, of a ray that starts inside.
        Assert.Equal(met.Select(hit => hit.Distance).FirstOrDefault(-1), first?.Distance ?? -1);
    }

    [Fact]
    public void Layers_and_canvases_are_looked_through_apart()
    {
        using var run = TestRun.Scene(Lake);
        var panel = run.Get<Canvas>("Panel");

        Assert.Equal("Post", run.Physics.FirstHit(new(0, 0.5f), new(9, 0.5f), new LayerMask(19))?.Collider.Object.Name);
        Assert.Null(run.Physics.FirstHit(new(0, 0.5f), new(9, 0.5f), new LayerMask(5, 6)));
        Assert.Equal(["Water"], run.Physics.At(new(1, 0)).Select(found => found.Object.Name));
        Assert.Equal(["Ball"], run.Physics.At(new(1, 0), on: panel).Select(found => found.Object.Name));
        Assert.Equal(["Ball"], run.Physics.Ray(new(0, 0), new(9, 0), on: panel).Select(hit => hit.Collider.Object.Name));
    }

    [Fact]
    public void Circles_and_boxes_find_what_they_touch()
    {
        using var run = TestRun.Scene(Lake);

        // The circle reaches down to y 0.45, just below Stone's top at 0.5.
        Assert.Equal(["Stone", "Water"], run.Physics.InCircle(new(3, 1.2f), 0.75f).Select(found => found.Object.Name).Order());
        // This box lies in the L's open corner, from x 7.1 and y 1.75. The longer one, turned, has
        // an end near x 6.89, inside the upper arm.
        Assert.Empty(run.Physics.InBox(new(7.6f, 2), new(1, 0.5f)));
        Assert.Equal(["Post"], run.Physics.InBox(new(7.6f, 2), new(2, 0.5f), turn: 45).Select(found => found.Object.Name));
    }

    [Fact]
    public void A_throw_ends_where_it_meets_something()
    {
        using var run = TestRun.Scene(Lake);
        List<Vector2> way = [];

        // Mask 0 leaves out Water and Post. The second throw goes left, where nothing on layer 0
        // lies, and gives up after ten seconds.
        var hit = run.Physics.Flight(way, new(0, 3), new(3, 0), run.Physics.Gravity, each: 0.02f, seconds: 10, new LayerMask(0));
        var miss = run.Physics.Flight([], new(0, 3), new(-3, 0), run.Physics.Gravity, each: 0.02f, seconds: 10, new LayerMask(0));

        Assert.Equal("Stone", hit?.Collider.Object.Name);
        Assert.Equal(hit?.Point, way[^1]);
        Assert.Null(miss);
    }
}

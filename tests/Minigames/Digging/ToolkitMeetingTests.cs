/*
 * Tests what two things with CollisionData do to each other when they touch: what they lose, who
 * scores, and what vanishes, flashes, goes back to a pool or leaves a text. Most tests hand
 * fragments of JSON to Meet, which puts a Hero and a Foe before a camera and plays one frame, so
 * the meeting is over when the test begins to look. LeftOf then reads the integrity that remains.
 * Tests of the pool, the delay and the nuke build scenes of their own.
 */
using Corvane.Kindling.Framework;
using Corvane.Kindling.SpriteSystem;

namespace Lumenwise.Tests.Minigames;

public sealed class ToolkitMeetingTests
{
    /// <summary>
    /// Two children with no brackets around them: they are set into a "children" list, and whoever
    /// uses them adds the next comma.
    /// </summary>
    private const string View = """{ "name": "Camera", "Camera": {} }, { "name": "Monitor", "CollisionMonitor": {} }""";

    /// <summary>
    /// Each loses what the other had, down to 0: 1 against 3 leaves 0 and 2. A foe that is used up
    /// pays its points or, without any, ten times its integrity: 3 pays 30. With integrity 0 it
    /// pays 10, whatever its points say. Who is indestructible keeps his own and ends the other at
    /// one blow, but two of them end each other.
    /// </summary>
    [Theory]
    [InlineData("'structuralIntegrity': 1", "'structuralIntegrity': 3", 0, 2, 0)]
    [InlineData("'structuralIntegrity': 3", "'structuralIntegrity': 3", 0, 0, 30)]
    [InlineData("'structuralIntegrity': 3", "'structuralIntegrity': 1, 'points': 7", 2, 0, 7)]
    [InlineData("'structuralIntegrity': 3", "'structuralIntegrity': 0, 'points': 7", 3, 0, 10)]
    [InlineData("'structuralIntegrity': 1, 'indestructible': true", "'structuralIntegrity': 9", 1, 0, 90)]
    [InlineData("'structuralIntegrity': 9", "'structuralIntegrity': 1, 'indestructible': true", 0, 1, 0)]
    [InlineData("'indestructible': true", "'indestructible': true", 0, 0, 10)]
    public void Two_that_meet_take_from_each_other_what_the_other_had(string mine, string its, int left, int itsLeft, int score)
    {
        using var run = Meet(mine, its);

        Assert.Equal((left, itsLeft), (LeftOf(run, "Hero"), LeftOf(run, "Foe")));
        run.Do(() => Assert.Equal(score, PlayerData.Get(0)!.scoreboard));
    }

    /// <summary>
    /// The first three foes stand right on the hero, so the group or the switched-off collision is
    /// what keeps them apart. They name no integrity and count on 1 as its default. The last row
    /// slips one more property in behind the place.
    /// </summary>
    [Theory]
    [InlineData("'group': ''", "[0, 0]")]
    [InlineData("'group': 'Others'", "[0, 0]")]
    [InlineData("'collisionEnabled': false", "[0, 0]")]
    [InlineData("'structuralIntegrity': 1", "[1.1, 0]")]
    [InlineData("'structuralIntegrity': 1", "[0, 0], 'hidden': true")]
    public void Not_everybody_meets(string foe, string at)
    {
        using var run = Meet("'structuralIntegrity': 1", foe, at);

        Assert.Equal((1, 1), (LeftOf(run, "Hero"), LeftOf(run, "Foe")));
    }

    [Fact]
    public void Nobody_meets_what_no_camera_sees()
    {
        // Both stand on one spot, 30 units from the camera, so nothing but the view keeps them
        // from meeting.
        using var run = Meet("'structuralIntegrity': 1", "'structuralIntegrity': 1", "[30, 0]", "[30, 0]");
        Assert.Equal(1, LeftOf(run, "Foe"));

        run.Root.Find("Camera")!.Position = new(30, 0, 0);
        run.Advance(0.1);

        Assert.Equal(0, LeftOf(run, "Foe"));
    }

    /// <summary>For one frame it is another picture.</summary>
    [Fact]
    public void Whoever_is_hit_and_left_flashes()
    {
        // The foe has to outlive the blow to flash: 2 - 1 leaves it 1.
        using var run = Meet("'structuralIntegrity': 1", "'structuralIntegrity': 2, 'ghostMaterial': 'Silhouette'");
        var look = run.Get<Picture>("Foe");

        Assert.Equal(Ink.Silhouette, look.ink);
        run.Frame(0.02);
        Assert.Equal(Ink.Paint, look.ink);
    }

    [Fact]
    public void What_comes_from_a_pool_goes_back_and_comes_whole_again()
    {
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{View}},
              { "name": "Hero", "Picture": {}, "CircleCollider": {}, "CollisionData": { "group": "Player", "structuralIntegrity": 5 } },
              { "name": "Pool", "AdvancedObjectPooler": { "template": "foe", "initialize": 1 } } ] }
            """, ("templates/foe", """{ "name": "Foe", "Picture": {}, "CircleCollider": {}, "CollisionData": { "structuralIntegrity": 2 } }"""));
        var template = run.Content.Template("foe")!;
        GameObject Take() => AdvancedObjectPooler.GetAvailableObject(template)!;

        // Two rounds, with 3 and then 1 left: the foe's 2 are taken from the hero's 5 each time.
        // The pool holds one foe and may not grow, so the second Take works only if the first foe
        // has come back.
        for (var left = 3; left > 0; left -= 2)
            run.Do(() =>
            {
                var foe = Take();
                foe.Shown = true;
                run.Frame(0.02);

                Assert.Equal((left, false, false), (run.Get<CollisionData>("Hero").structuralIntegrity, foe.IsActive, foe.IsDestroyed));
                // Its integrity has to be whole again, or it would take nothing from the hero in
                // the second round.
                Assert.Equal((2, false), (foe.Get<CollisionData>()!.structuralIntegrity, foe.Get<CollisionData>()!.isMarkedForDeath));
            });
    }

    [Fact]
    public void What_stays_when_it_has_failed_meets_nobody_any_more()
    {
        // The foe's default integrity of 1 brings the hero from 9 to 8. They go on overlapping for
        // half a second, and that must cost nothing more.
        using var run = Meet("'structuralIntegrity': 9", "'dontDestroyOnImpact': true, 'countLivesEnabled': 1");
        run.Advance(0.5);

        Assert.Equal(8, LeftOf(run, "Hero"));
        Assert.True(run.Root.Find("Foe")!.IsActive);
        run.Do(() => Assert.Equal(2, PlayerData.Get(1)!.lives));
    }

    /// <summary>
    /// Two moments around the end of the delay, in seconds from the start: at the first the
    /// collision is still off, at the second it is on.
    /// </summary>
    [Theory]
    [InlineData("{}", 2.85, 2.95)]
    [InlineData("""{ "flickerSettings": { "count": 1 } }""", 0, 0.05)]
    [InlineData("""{ "mode": "Stealth" }""", 0.25, 0.35)]
    public void Nothing_touches_a_newcomer(string delay, double after, double before)
    {
        using var run = TestRun.Scene($$"""{ "name": "Cave", "children": [ { "name": "Hero", "Picture": {}, "CircleCollider": {}, "CollisionData": {}, "CollisionDelay": {{delay}} } ] }""");
        var hero = run.Get<CollisionData>("Hero");

        run.Advance(after);
        Assert.False(hero.Enabled);
        run.Advance(before - after);
        // The picture counts too: a flicker must not end with the hero unseen.
        Assert.True(hero.Enabled && run.Get<Picture>("Hero").Enabled);
    }

    [Fact]
    public void One_call_ends_all_that_are_marked_for_it()
    {
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{View}},
              { "name": "Bat", "Picture": {}, "CollisionData": { "playerIndex": 0 }, "Nukeable": {} },
              { "name": "Rock", "Picture": {}, "CollisionData": { "indestructible": true }, "Nukeable": {} } ] }
            """);

        run.Do(Nukeable.Nuke);
        run.Frame(0.02);

        Assert.Null(run.Root.Find("Bat"));
        Assert.NotNull(run.Root.Find("Rock"));
        // A nuked bat pays player 0 nothing, unlike a foe that is used up in a meeting.
        run.Do(() => Assert.Equal(0, PlayerData.Get(0)!.scoreboard));
    }

    /// <summary>
    /// An empty text gives way to the points, 50 as "50+". A text of its own goes before them, and
    /// without 'enabled' there is no message.
    /// </summary>
    [Theory]
    [InlineData("'text': '', 'enabled': true", "'points': 50", "50+")]
    [InlineData("'text': 'Oh!', 'enabled': true", "'points': 50", "Oh!")]
    [InlineData("'text': 'Oh!'", "'points': 50", null)]
    public void A_text_rises_where_something_was(string message, string points, string? text)
    {
        // Here a doubled brace is a plain brace, while in the $$ strings it opens a place for a
        // value.
        using var run = Meet("'structuralIntegrity': 2", $"{points}, 'outroSettings': {{ 'messengerSettings': {{ {message}, 'ttl': 1 }} }}");

        Assert.Equal(text, run.Newest<TextMessage>()?.textMesh!.text);
        run.Advance(1.2);
        Assert.Null(run.Newest<TextMessage>());
    }

    /// <summary>
    /// The single quotes become double ones in the finished scene, so no name or text handed in may
    /// hold an apostrophe. The caller disposes of the run.
    /// </summary>
    private static Run Meet(string hero, string foe, string heroAt = "[0, 0]", string? foeAt = null)
    {
        var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{View}},
              { "name": "Hero", "at": {{heroAt}}, "Picture": {}, "CircleCollider": {}, "CollisionData": { 'group': 'Player', 'playerIndex': 0, {{hero}} } },
              { "name": "Foe", "at": {{foeAt ?? "[0, 0]"}}, "Picture": {}, "CircleCollider": {}, "CollisionData": { {{foe}} } } ] }
            """.Replace('\'', '"'));
        run.Frame(0.02);
        return run;
    }

    /// <summary>
    /// 0 means gone as well as still there with nothing left. Who must tell these apart looks for
    /// the object itself.
    /// </summary>
    private static int LeftOf(Run run, string name) => run.Root.Find(name)?.Get<CollisionData>()!.structuralIntegrity ?? 0;
}

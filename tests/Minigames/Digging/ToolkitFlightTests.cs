/*
 * Checks how enemies steer, how weapons and lasers choose and hit, and how spawners bring waves
 * and count them. Each test builds a scene from JSON, advances the clock and then looks at
 * positions, at living objects or at the static counters of PlayerData and SpawnerBase. Shoot sets
 * up a single weapon and Shots collects what it has fired. Angles are in degrees, with 0 to the
 * right and 90 up, and a unit is 100 pixels of art.
 */
using Corvane.Kindling.Framework;
using Corvane.Kindling.SpriteSystem;
using Corvane.Kindling.VisualEffects;

namespace Lumenwise.Tests.Minigames;

/// <summary>How things fly, aim and shoot.</summary>
public sealed class ToolkitFlightTests
{
    /// <summary>
    /// Hero stands 3 units to the right of the middle, where foes and weapons begin; the distances
    /// expected below rest on that.
    /// </summary>
    private const string Hero = """{ "name": "Camera", "Camera": {} }, { "name": "Hero", "at": [3, 0], "PlayersGroup": {} }""";

    /// <summary>
    /// The tailer covers 2 units in 2 seconds and stops at Hero's 3. During its intro the missile
    /// flies straight on, here upwards because Foe is turned by 90. The magnet's range of 2 does
    /// not reach Hero at 3. The cruiser must come to the same 2.8 at 12, 60 and 240 frames a
    /// second.
    /// </summary>
    [Theory]
    [InlineData("""{ "mode": "Tailer", "tailerSettings": { "speed": 1 } }""", 2, 2, 0)]
    [InlineData("""{ "mode": "Tailer", "tailerSettings": { "speed": 1 } }""", 4, 3, 0)]
    [InlineData("""{ "mode": "HomingMissile", "homingMissileSettings": { "speed": 1, "intro": 9 } }""", 2, 0, 2)]
    [InlineData("""{ "mode": "Magnet", "magnetSettings": { "range": 2 } }""", 2, 0, 0)]
    [InlineData("""{ "mode": "Cruiser", "cruiserSettings": { "maxSpeed": 3, "minReflex": 3 } }""", 3, 2.8, 0)]
    [InlineData("""{ "mode": "Cruiser", "cruiserSettings": { "maxSpeed": 3, "minReflex": 3 } }""", 3, 2.8, 0, 12)] // no faster on a slow machine
    [InlineData("""{ "mode": "Cruiser", "cruiserSettings": { "maxSpeed": 3, "minReflex": 3 } }""", 3, 2.8, 0, 240)]
    public void An_enemy_knows_where_to_go(string ai, double seconds, float x, float y, double framesASecond = 60)
    {
        using var run = TestRun.Scene($$"""{ "name": "Cave", "children": [ {{Hero}}, { "name": "Foe", "turn": 90, "EnemyAI": {{ai}} } ] }""");
        run.Clock.FrameRate = framesASecond;

        run.Advance(seconds);

        Near(new Vector3(x, y, 0), run.Root.Find("Foe")!.Position, 0.05f);
    }

    [Theory]
    [InlineData("""{ "mode": "Magnet" }""", true)]
    [InlineData("""{ "mode": "Magnet", "magnetSettings": { "polarity": -1 } }""", false)]
    [InlineData("""{ "mode": "HomingMissile", "homingMissileSettings": { "speed": 1, "rotationSpeed": 90 } }""", true)]
    [InlineData("""{ "mode": "Cruiser" }""", true)]
    [InlineData("""{ "mode": "Cruiser", "cruiserSettings": { "minSpeed": 5 } }""", true)] // more than the usual highest
    public void It_comes_nearer_or_flees(string ai, bool comes)
    {
        using var run = TestRun.Scene($$"""{ "name": "Cave", "children": [ {{Hero}}, { "name": "Foe", "turn": 180, "EnemyAI": {{ai}} } ] }""");

        // Foe looks away from Hero at first. At 90 degrees a second the missile needs 2 seconds
        // for the half turn and then has to make up the lost way, so it gets 4; the others move
        // towards or away at once.
        run.Advance(ai.Contains("Homing") ? 4 : 0.3);

        Assert.Equal(comes, run.Root.Find("Foe")!.Position.X > 0);
    }

    /// <summary>
    /// The first shot comes at once, so an interval of 0.3 gives shots at 0, 0.3, 0.6 and 0.9, four
    /// in a second. With a count of 3 and no interval all come together. A weapon that looks for an
    /// enemy holds its fire when the scene has none.
    /// </summary>
    [Theory]
    [InlineData("'mode': 'Random', 'count': 3, 'interval': 0", 0.01, 3)]
    [InlineData("'mode': 'Random', 'interval': 0", 0.01, 1)]
    [InlineData("'mode': 'Random', 'interval': 0.3", 1, 4)]
    [InlineData("'mode': 'Random', 'count': 0", 1, 0)]
    [InlineData("'mode': 'TargetEnemy'", 1, 0)]
    [InlineData("'mode': 'Direction', 'directionSettings': { 'smartSpawn': true }", 1, 0)]
    [InlineData("'timer': 0.5", 0.4, 0)]
    public void A_weapon_shoots_in_its_time(string weapon, double seconds, int shots)
    {
        using var run = Shoot(weapon, seconds);

        Assert.Equal(shots, Shots(run).Count);
    }

    [Fact]
    public void A_slow_frame_brings_the_shots_that_were_due()
    {
        using var run = Shoot("'mode': 'Random', 'interval': 0.06", 0);

        // One frame of 0.2 seconds covers the shots due at 0, 0.06, 0.12 and 0.18, so four must
        // come and none be lost.
        run.Frame(0.2);

        Assert.Equal(4, Shots(run).Count);
    }

    /// <summary>
    /// Without a mode the shot goes towards Hero on the right. In Direction mode it follows the
    /// weapon, which points up. A further 90 degrees turn it to the left, and the offset of 1 turns
    /// with it: -1 - 2 = -3.
    /// </summary>
    [Theory]
    [InlineData("'speed': '2'", 2, 0)]
    [InlineData("'mode': 'Direction', 'speed': '2'", 0, 2)]
    [InlineData("'mode': 'Direction', 'speed': '2', 'position': [1, 0, 0], 'directionSettings': { 'rotation': [0, 0, 90] }", -3, 0)]
    public void A_shot_flies_where_it_is_aimed(string weapon, float x, float y)
    {
        // A count of 1 makes sure that the first shot in the list is the one that has flown for
        // the whole second.
        using var run = Shoot(weapon + ", 'count': 1", 1);

        Near(new Vector3(x, y, 0), Shots(run)[0].Object.Position, 0.1f);
    }

    [Fact]
    public void A_weapon_with_a_trigger_waits_for_its_key()
    {
        using var run = Shoot("'mode': 'Random'", 1, "\"SpawnerTrigger\": {}, ");
        // A whole second without a shot shows that the trigger holds the weapon back, and not just
        // its interval.
        Assert.Empty(Shots(run));

        run.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Space, true));
        run.Advance(0.1);

        Assert.Single(Shots(run));
    }

    [Fact]
    public void The_nearest_target_in_view_is_chosen()
    {
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{Hero}}, { "name": "Me", "CollisionData": {} }, {{Target("Weak", 2, 1)}}, {{Target("Tough", 3, 5)}}, {{Target("Near", 1.5f, 1)}}, {{Target("Unseen", 0.5f, 1)}} ] }
            """);
        // Unseen is the nearest of all at 0.5, but with its picture switched off it must not be
        // chosen.
        run.Get<Picture>("Unseen").Enabled = false;

        run.Do(() =>
        {
            var me = run.Get<CollisionData>("Me");
            Assert.Equal("Near", Targetable.GetClosest(me.Object, 0)!.Name);
            // Near is closer than Weak but no tougher, as both have 1, so it is not preferred
            // here. Once it has 2 below, it is. Tough has 5 but is the farthest, and is chosen in
            // neither case.
            Assert.Equal("Weak", Targetable.GetClosest(me, toughestFirst: true, 0)!.Object.Name);
            Assert.Null(Targetable.GetClosest(me.Object, 1));

            run.Get<CollisionData>("Near").structuralIntegrity = 2;
            Assert.Equal("Near", Targetable.GetClosest(me, toughestFirst: true, 0)!.Object.Name);
        });
    }

    [Theory]
    [InlineData(false, 30)]
    [InlineData(true, 0)]
    public void A_laser_hits_when_it_has_faded_if_there_is_still_somebody(bool goesBefore, int score)
    {
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{Hero}}, {{Target("First", 2, 3)}}, {{Target("Second", 3, 4)}},
              { "name": "Me", "CollisionData": { "playerIndex": 0 }, "LaserSpawner": { "template": "ray", "damage": 4, "timer": { "count": 1 } } } ] }
            """, ("templates/ray", """{ "name": "Ray", "Laser": { "beam": "Beam" }, "children": [ { "name": "Beam", "Picture": {} } ] }"""));
        run.Advance(0.2);
        // The ray is already there but has done no damage yet; that comes when it has faded.
        Assert.Equal(3, run.Get<CollisionData>("First").structuralIntegrity);

        // With its target hidden the ray hits nobody. It is not passed on to Second, so the score
        // stays 0.
        if (goesBefore)
            run.Root.Find("First")!.Shown = false;
        run.Advance(0.2);

        Assert.Null(run.Newest<Laser>());
        run.Do(() => Assert.Equal(score, PlayerData.Get(0)!.scoreboard));
    }

    /// <summary>It begins at the top and goes round clockwise, as far as it is long.</summary>
    [Theory]
    [InlineData("[0, 2.9]", "", 0.1, true)]
    [InlineData("[0, 3.3]", "", 0.1, false)]
    [InlineData("[2.8, 0]", "", 0.8, false)]
    [InlineData("[2.8, 0]", "", 1.1, true)]
    [InlineData("[0, 2]", "\"indestructible\": true", 0.1, false)]
    public void A_beam_that_goes_round_hits_whoever_it_crosses(string at, string hero, double seconds, bool isHit)
    {
        // The art is 300 pixels long, so the beam reaches 3 units: a hero at 2.9 is hit and one at
        // 3.3 is not.
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Monitor", "CollisionMonitor": {} },
              { "name": "Hero", "at": {{at}}, "PlayersGroup": {}, "CollisionData": { {{hero}} } },
              { "name": "Pivot", "turn": 90, "RotatingLaser": { "beam": "Beam", "speed": 90 }, "children": [ { "name": "Beam", "Picture": { "art": "beam" } } ] } ] }
            """, ("art/beam.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 10"/>"""));

        // At 90 degrees a second the beam needs one second from the top to the right. After 0.8 it
        // has turned by 72 degrees and has not reached Hero there; after 1.1 it has passed him.
        run.Advance(seconds);

        // A hit is seen by Hero being gone, which is why an indestructible one counts as not hit.
        Assert.Equal(isHit, run.Root.Find("Hero") is null);
    }

    /// <summary>One by itself is the usual wave: after a second, and then every two.</summary>
    [Theory]
    [InlineData("{}", 0.9, 0, 3)]
    [InlineData("{}", 1.1, 1, 3)]
    [InlineData("{}", 3.2, 2, 3)]
    [InlineData("{}", 9, 3, 3)]
    [InlineData("""{ "loopSettings": { "count": 1 }, "spawnerSettings": [ { "template": "foe", "count": 3, "delay": 0 }, { "template": "foe", "delay": 2 } ] }""", 1, 3, 4)]
    [InlineData("""{ "loopSettings": { "count": 1 }, "spawnerSettings": [ { "template": "foe", "count": 4, "delay": 0, "trackProgress": false } ] }""", 1, 4, 0)]
    public void Waves_come_one_after_the_other(string spawner, double seconds, int came, int counted)
    {
        using var run = TestRun.Scene($$"""{ "name": "Cave", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Waves", "SpriteSpawnerBase": {{spawner}} } ] }""", ("templates/foe", """{ "name": "Foe" }"""));
        // The usual settings hold one wave but name no template, so it is put in before any time
        // passes.
        if (spawner == "{}")
            run.Get<SpriteSpawnerBase>("Waves").spawnerSettings[0].template = run.Content.Template("foe");

        run.Advance(seconds);

        // The usual wave comes at 1, 3 and 5 seconds and then ends, so after 9 there are still
        // three.
        Assert.Equal(came, run.Get<SpriteSpawnerBase>("Waves").counter);
        // Progress counts what is still to come as well: 3 at once and 1 after two seconds make 4
        // although only 3 are there. A wave with trackProgress off adds nothing.
        if (spawner != "{}")
            run.Do(() => Assert.Equal(counted, PlayerData.progress));
    }

    [Fact]
    public void A_level_counts_what_all_its_spawners_bring()
    {
        const string wave = """{ "loopSettings": { "count": 1 }, "spawnerSettings": [ { "template": "foe", "count": 2 } ] }""";
        using var run = TestRun.Scene(
            $$"""{ "name": "Cave", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Bats", "SpriteSpawnerBase": {{wave}} }, { "name": "Beetles", "SpriteSpawnerBase": {{wave}} } ] }""",
            ("templates/foe", """{ "name": "Foe" }"""));

        // Two spawners with 2 foes each make 4, and the sum stands before the first foe has come.
        run.Do(() => Assert.Equal((4, 4), (PlayerData.enemyCount, PlayerData.progress)));
    }

    [Fact]
    public void A_wave_waits_for_a_free_copy_and_loses_none()
    {
        using var run = TestRun.Scene("""
            { "name": "Cave", "children": [ { "name": "Camera", "Camera": {} }, { "name": "Pool", "AdvancedObjectPooler": { "template": "foe", "initialize": 1 } },
              { "name": "Waves", "SpriteSpawnerBase": { "loopSettings": { "count": 1 }, "spawnerSettings": [ { "template": "foe", "count": 2, "delay": 0, "startPosition": "Left", "layerSettings": { "enabled": true, "mode": "Offset", "value": 5 } } ] } } ] }
            """, ("templates/foe", """{ "name": "Foe", "Picture": { "order": 10 } }"""));
        // The pool holds a single copy but the wave wants two at once, so the second has to wait.
        run.Advance(1);
        var foe = run.Root.Find("Foe(Pooled Game Object)")!;
        // The picture has no art and so no width, which puts the foe right on the left edge at
        // -6.4.
        Assert.Equal(-6.4f, foe.Position.X, 0.001f);
        // Progress still counts both foes, while SpawnerBase.count has only the one that is out.
        run.Do(() => Assert.Equal((2, 1), (PlayerData.progress, SpawnerBase.count)));

        // Hiding the foe gives its copy back to the pool, and the waiting one comes out as the
        // same object.
        foe.Shown = false;
        run.Advance(0.1);
        // 15 is the template's 10 and the offset of 5. On its second use the copy must not have
        // added up to 20.
        Assert.Equal((true, 15), (foe.IsActive, foe.Get<Picture>()!.order));
        foe.Shown = false;

        run.Do(() => Assert.Equal((0, 0), (PlayerData.progress, SpawnerBase.count)));
    }

    /// <summary>
    /// The invariant culture keeps the decimal point: with a comma, 1.5 would turn into two numbers
    /// of the JSON list.
    /// </summary>
    private static string Target(string name, float x, int integrity) =>
        $$"""{ "name": "{{name}}", "at": [{{x.ToString(System.Globalization.CultureInfo.InvariantCulture)}}, 0], "Picture": {}, "CollisionData": { "structuralIntegrity": {{integrity}} }, "Targetable": {} }""";

    /// <summary>
    /// The weapon stands in the middle and points up. Its text may use single quotes, while more
    /// goes in unchanged before the spawner and so has to end with a comma.
    /// </summary>
    private static Run Shoot(string weapon, double seconds, string more = "")
    {
        var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ {{Hero}}, { "name": "Weapon", "turn": 90, {{more}}"BulletSpawner": { "template": "shot", {{weapon.Replace('\'', '"')}} } } ] }
            """, ("templates/shot", """{ "name": "Shot", "BulletBase": {} }"""));
        run.Advance(seconds);
        return run;
    }

    private static List<BulletBase> Shots(Run run) => run.Root.FindAll<BulletBase>();

    private static void Near(Vector3 expected, Vector3 actual, float most) => Assert.True(Vector3.Distance(expected, actual) <= most, $"It is at {actual}, not at {expected}.");
}

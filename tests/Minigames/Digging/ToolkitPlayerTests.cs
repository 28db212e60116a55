/*
 * Tests the static registers that objects of a scene fill: the group of players, their data, the
 * counters of a level and the sound channels. Each test builds a small scene from JSON, then
 * changes and questions these registers inside run.Do. Where something is destroyed, the result is
 * looked at in a later Do.
 */
using Corvane.Kindling.Framework;

namespace Lumenwise.Tests.Minigames;

/// <summary>Who plays, who is still to go, and what can be heard at once.</summary>
public sealed class ToolkitPlayerTests
{
    [Fact]
    public void Another_player_is_found_when_the_chosen_one_has_gone()
    {
        using var run = TestRun.Scene("""
            { "name": "Cave", "children": [ { "name": "Guest", "PlayersGroup": { "autoSelect": false } }, { "name": "Hero", "PlayersGroup": {} }, { "name": "Friend", "PlayersGroup": { "id": "Player 2" } } ] }
            """);
        run.Frame(0.02);
        var (hero, friend) = (run.Root.Find("Hero")!, run.Root.Find("Friend")!);

        run.Do(() =>
        {
            Assert.Same(hero, PlayersGroup.GetAny());
            Assert.Equal(["Guest", "Friend"], PlayersGroup.GetActive(includeSelected: false).Select(player => player.Name));
            // OneUp looks for a player who is out of the game. While all three are active there is
            // none; once the hero is hidden it finds him.
            Assert.Null(PlayersGroup.OneUp());

            hero.Shown = false;
            // Either of the two will do here, as GetAny promises no order.
            Assert.Contains(PlayersGroup.GetAny()!.Name, new[] { "Guest", "Friend" });
            Assert.Equal((2, hero), (PlayersGroup.CountActive(), PlayersGroup.OneUp()!.Object));
            hero.Destroy();
        });
        run.Frame(0.02);

        run.Do(() =>
        {
            // The guest comes first in the scene but has autoSelect off, so the choice passes over
            // him to the friend.
            Assert.Same(friend, PlayersGroup.selectedPlayer);
            Assert.Equal(2, PlayersGroup.list.Count);
        });
    }

    [Fact]
    public void A_player_is_made_when_he_is_asked_for()
    {
        using var run = TestRun.Scene("""{ "name": "Cave" }""");
        run.Do(() =>
        {
            Assert.Null(PlayerData.Get(-1));
            Assert.Equal(0, PlayerData.CountAllLives());

            // Asking for player 2 makes him, and the lives go from 0 to 3. A negative index makes
            // nobody.
            var third = PlayerData.Get(2)!;
            (third.name, third.scoreboard) = ("Hen", 50);
            third.statistics.Set("eggs=3");
            Assert.Equal((3, third), (PlayerData.CountAllLives(), PlayerData.Get("Hen")));

            PlayerData.Reset(5);
            // Reset works on the same object, so the reference held here sees it. -1 is the answer
            // for a statistic that isn't there.
            Assert.Equal((5, 0, -1), (third.lives, third.scoreboard, third.statistics.Find("eggs")));
        });
    }

    [Fact]
    public void An_enemy_of_the_level_counts_until_it_is_gone()
    {
        using var run = TestRun.Scene("""{ "name": "Cave", "children": [ { "name": "Mole", "ProgressCounter": {} }, { "name": "Bat", "ProgressCounter": {} }, { "name": "Gate", "ObjectCounter": {} } ] }""");

        run.Do(() => run.Root.Find("Mole")!.Destroy());
        // enemyCount keeps the 2 the level began with, while progress is what is still left of
        // them: 2 - 1.
        run.Do(() => Assert.Equal((2, 1, 1), (PlayerData.enemyCount, PlayerData.progress, ObjectCounter.counter)));

        run.Open("Test");
        // The counts begin anew with the scene. If they piled up, there would be 4 enemies here.
        run.Do(() => Assert.Equal((2, 2, 1), (PlayerData.enemyCount, PlayerData.progress, ObjectCounter.counter)));
    }

    [Fact]
    public void With_one_channel_one_sound_is_heard_at_a_time()
    {
        using var run = TestRun.Scene(
            """{ "name": "Cave", "children": [ { "name": "Sound", "Source": {}, "AudioChannels": {} } ] }""",
            ("sounds/knock", """{ "step": 0.5, "loudness": -25, "parts": [ { "play": "wood", "notes": [ "C5 C5" ] } ] }"""),
            ("instruments/wood", File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "instruments/wood.json"))));
        var knock = run.Content.Find<Clip>("knock");

        run.Do(() =>
        {
            AudioChannels.mute = true;
            Assert.Null(AudioChannels.Play(knock));
            // Left mute, the channels would refuse the later sounds too, and the null below would
            // prove nothing about a busy channel.
            AudioChannels.mute = false;

            // A refused sound gives the default pair (0, 0), which fails the comparison.
            Assert.Equal((0.5f, 2), AudioChannels.Play(knock, 1, 0.5f, 2) is { } channel ? (channel.pan, channel.pitch) : default);
            Assert.Null(AudioChannels.Play(knock));
        });
        run.Advance(5);
        run.Do(() => Assert.NotNull(AudioChannels.Play(knock)));
    }
}

/*
 * Checks the bigger activities of the world: lamp games, guests at a table, humming swords, levers
 * and meters, heaps of gold, push bars and effects. Most tests write their scene as JSON with
 * short timers, start it with Story.Start and then switch between calls or touches and passing
 * time. The lamp tests share the Lamps scene or the game's own places, and read the order of the
 * lamps with WatchLamps, which has to run while the lamps are blinking. The folder is for the one
 * test that reads back a file its run has written.
 */
using System.Text.Json.Nodes;

namespace Lumenwise.Tests.Game;

public sealed class WorldActivityTests : IDisposable
{
    /// <summary>
    /// LIGHTS is no JSON and has to be replaced by the lamps before the scene is started.
    /// </summary>
    private const string Lamps = """
        {
          "name": "Sender", "Picture": {}, "Hotspot": { "label": "Lamps" },
          "LightMatch": { "numberOfLightsToHighlight": 3, "blinkTime": 0.1, "transmitterSprite": "Sender", "recieverSprite": "Board", "heartGeneratorSprite": "Heart", "goodHeart": "ui/glyphs#hand", "crackedHeart": "ui/glyphs#close", "energyGainValue": 5, "energylossValue": 2 },
          "children": [ { "name": "Board", "Picture": {} }, { "name": "Heart", "hidden": true, "Picture": {}, "Hotspot": { "enabled": false, "label": "Heart" } }, LIGHTS ]
        }
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Else it would take the touches that are meant for its neighbours.</summary>
    [Fact]
    public void A_thing_is_as_large_to_a_finger_as_it_looks()
    {
        // Both things look the same, but the second has a hidden kite 3 above it and a bar 3
        // beside it. If children like these counted, its box would be larger than that of the
        // first.
        const string kite = """ "Picture": { "art": "magic/vignette-things#kite" } """;
        using var run = Story.Start(("QEV_PlayerHome", $$"""
            { "name": "Alone", "at": [5, 1], "Hotspot": { "label": "Kite" }, {{kite}} },
            { "name": "WithMore", "at": [5, 1], "Hotspot": { "label": "Kite" }, {{kite}}, "children": [
              { "name": "Later", "hidden": true, "children": [ { "name": "High", "at": [0, 3], {{kite}} } ] },
              { "template": "push-bar", "at": [3, 0] } ] }
            """));

        Assert.Equal(run.Get<BoxCollider>("Alone").size, run.Get<BoxCollider>("WithMore").size);
        Assert.Equal(run.Get<BoxCollider>("Alone").offset, run.Get<BoxCollider>("WithMore").offset);
    }

    [Theory]
    [InlineData("012", 65)] // the same three, in their order
    [InlineData("021", 58)]
    public void Who_taps_the_lamps_that_have_blinked_wins_a_heart_and_others_can_try_again(string order, int energy)
    {
        // Six lamps that send and six that take, in pairs with the same number from 1 to 6. The
        // takers start with their hotspots off, so that it isn't the child's turn until the game
        // turns them on.
        var lights = string.Join(", ", Enumerable.Range(1, 6).SelectMany(i => (string[])
        [
            $$"""{ "name": "Sends{{i}}", "Picture": {}, "ActivityLight": { "transmitter": true, "transmitterID": {{i}}, "defaultSprite": "ui/glyphs#hand", "glowSprite": "ui/glyphs#close" } }""",
            $$"""{ "name": "Takes{{i}}", "Picture": {}, "ActivityLight": { "reciever": true, "recieverID": {{i}}, "defaultSprite": "ui/glyphs#hand", "glowSprite": "ui/glyphs#close" }, "Hotspot": { "enabled": false, "label": "Lamp" } }""",
        ]));
        using var run = Story.Start(("QEV_PlayerHome", Lamps.Replace("LIGHTS", lights)));

        run.Call("Sender.LightMatch.TransmitterClicked");
        var shown = WatchLamps(run);
        Assert.Equal(3, shown.Distinct().Count());

        // The digits are places in what was shown, not numbers of lamps. If 4, 1, 6 were shown,
        // "021" taps 4, 6, 1.
        foreach (var place in order)
            run.Call($"Takes{shown[place - '0']}.ActivityLight.LightSelected");
        run.Call($"Takes{shown[0]}.ActivityLight.LightSelected"); // one too many counts for nothing
        // The heart can be taken after a wrong order too. What it is worth shows only when it is
        // collected.
        Assert.True(run.Get<Hotspot>("Heart").Enabled);

        run.Call("Sender.LightMatch.CollectHeart");
        // Energy goes from 60 to 65 with the gain of 5, or to 58 with the loss of 2. Only who has
        // lost finds the sender usable again.
        Assert.Equal((energy, energy < 60), (run.Variables.GetInt(0), run.Get<Hotspot>("Sender").Enabled));
    }

    /// <summary>He has looked away, or tapped one and forgotten the others. It stays the same game.</summary>
    [Theory]
    [InlineData("QEV_GardenaMinorSkyPort", "Sender", "ReceiverLight")]
    [InlineData("QEV_GardenaMinorNorth", "Sender", "ReceiverLight")]
    [InlineData("QEV_OodCellarMR", "LightGame", "Answer")]
    [InlineData("QEV_SmittysYardArena", "LightGame", "Answer")]
    public void Who_has_missed_the_lamps_is_shown_them_again(string place, string sender, string lamp)
    {
        // The Post object is there for the events, which are read from this folder at the end.
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Post", "FirebaseManager": {} }"""));
        run.Open(place);
        run.Advance(0.5);
        var game = run.Get<LightMatch>(sender);
        // He is put where the hotspot would send him, so the tap starts the game without a walk.
        run.Do(() => Player.Instance.Object.WorldPosition = game.Object.Get<Hotspot>()!.walkTo!.Object.WorldPosition);
        run.Call($"{sender}.Hotspot.Tap");
        var shown = WatchLamps(run);

        // The second lamp comes first here, so this is a wrong beginning. It must not spoil the
        // game, and the lamps shown later have to be the same.
        run.TapOn($"{lamp}{shown[1]}");
        run.Advance(9);
        // After nine quiet seconds the guide points at the board, and the lamps start over by
        // themselves.
        Assert.Contains(game.recieverSprite.Object, run.Newest<Guide>()!.Things);
        Assert.Equal(shown, WatchLamps(run)); // he was quiet for long

        run.TapOn($"{lamp}{shown[1]}");
        // This time he asks for it himself, after another single tap.
        run.DoubleClick(sender);
        Assert.Equal(shown, WatchLamps(run));

        foreach (var number in shown)
            run.TapOn($"{lamp}{number}");
        run.Advance(1);
        Assert.Equal([game.heartGeneratorSprite.Object], run.Newest<Guide>()!.Things);
        run.TapOn(game.heartGeneratorSprite.Object);
        run.Advance(0.2);
        // Each line of the file is an object with one property, whose value holds the event.
        // However often the lamps were shown again, the game may be told of only once as begun,
        // answered and completed.
        Assert.Equal(["Initialized", "PositiveResponse", "ActivityCompleted"],
            from line in File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl"))
            let told = JsonNode.Parse(line)!.AsObject().Single().Value!
            where $"{told["activityID"]}" == sender
            select $"{told["currentState"]}");
    }

    [Theory]
    [InlineData(2, true, 1)]
    [InlineData(9, true, 0)] // too far to wave
    [InlineData(2, false, 0)] // he was not greeted, and goes
    public void A_guest_leaves_something_for_who_greets_him_in_time_and_from_near(float distance, bool waves, int rewards)
    {
        // The guest waits for 3 seconds, as timerCount says. The reward has an id and
        // RememberShown, which the change of scene further down relies on.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Reward", "id": 71, "Picture": {}, "RememberShown": {}, "Hotspot": { "label": "Acorn" } },
            {
              "name": "Table", "at": [5, 2], "Animator": { "animations": "guests-at-table" }, "Hotspot": { "label": "Table" },
              "FeedStation": { "reactionObjectSpriteRenderer": "Guest", "rewardHotspot": "Reward", "feedStationData": [ {
                "isEnableTagMe": true, "idleAnimationName": "bird-eats", "tagMeRewardAnimationName": "bird-happy", "tagMeRewardExitAnimationName": "bird-leaves", "tagMeNonRewardAnimationName": "bird-looks", "tagMeNonRewardExitAnimationName": "bird-leaves",
                "onTagmeTriggerCompleteActionList": "Count", "tagMeInfo": { "isRewardCollectible": true, "itemId": 181, "timerCount": 3 } } ] },
              "children": [ { "name": "Guest", "Picture": {} }, { "template": "tag-me" } ]
            }
            """), ("QEV_Basement", ""));
        // The table is at 5, so a distance of 2 puts him at 7 and one of 9 at 14.
        run.Do(() => Player.Instance.Object.WorldPosition = new Vector3(5 + distance, 2, 0));
        run.Do(() => run.Get<Animator>("Table").Play("bird-comes"));
        // The sign comes up in the course of the animation, so it is waited for and not called.
        run.Until(() => run.Root.Find("TagMe")!.IsActive);
        run.Advance(0.5);

        if (waves)
            run.Call("TagMe.TagMe.OnTagMePressed");
        run.Advance(0.2);
        // Seen right after the wave, well before the guest's time is up.
        Assert.Equal(rewards == 1, run.Root.Find("Reward")!.Shown);
        // Longer than the guest waits, so in all three cases he is gone by now, and the closing
        // actions have run once, greeted or not.
        run.Advance(5);
        Assert.Equal((1, false), (run.Counted(), run.Root.Find("TagMe")!.Shown));
        if (rewards == 0)
            return;

        run.Open("QEV_Basement"); // it can wait
        run.Open("QEV_PlayerHome");
        Assert.True(run.Root.Find("Reward")!.Shown);
        run.Call("Table.FeedStation.SpawnRewardToPlayerHand");
        // The reward goes into the hand: item 181 is not only in the bag but selected.
        Assert.Equal(181, RuntimeInventory.Instance.Selected);
    }

    [Theory]
    [InlineData(40, -100, 1)]
    [InlineData(60, -100, 0)] // too far aside
    [InlineData(0, 100, 0)]
    [InlineData(0, 0, 0)]
    public void Only_strokes_upwards_wake_what_hums(float x, float y, int woken)
    {
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Sword", "at": [6, 3], "BoxCollider": { "size": [1, 1] }, "AlarmClock": { "isShockerSwordOrAxe": true, "numberOfSwipes": 2, "wakePlayerUp": "Count" }, "Hotspot": { "label": "Sword", "use": [ { "call": "AlarmClockClicked" } ] } }
            """));
        // Touches are given in the view's coordinates, so the place in the world has to be
        // converted. There y grows downwards, and a stroke of -100 goes up.
        var at = run.Stage.MainCamera!.ToView(new Vector2(6, 3));
        // The tap uses the hotspot, which starts the clock's game. Only then do strokes count.
        run.Tap(at.X, at.Y);
        // As many strokes as numberOfSwipes asks for. At 100 up, 40 aside still counts and 60 does
        // not.
        for (var i = 0; i < 2; i++)
        {
            run.Take(new PressEvent(0, at));
            run.Advance(0.1);
            run.Take(new MoveEvent(0, at + new Vector2(x, y)));
            run.Take(new ReleaseEvent(0, at + new Vector2(x, y)));
            run.Advance(0.1);
        }

        run.Advance(1.1);
        // Whoever has woken it finds the hotspot off. Otherwise it is on again for another try.
        Assert.Equal((woken, woken == 0), (run.Counted(), run.Get<Hotspot>("Sword").Enabled));
    }

    [Fact]
    public void Light_waits_in_its_meter_burns_in_the_lamps_and_goes_out_with_its_lever()
    {
        // The lever's timer is 10 and the meter's 100, so within this test only the lever's can
        // run out. The messages name the scene, the meter and what it shall do.
        using var run = Story.Start(("QEV_PlayerHome", """
            { "name": "Lever", "ObjectBroadcaster": {}, "Hotspot": { "label": "Lever", "use": [ {}, {} ] }, "EnergySource": { "broadcastToPowerMeter": true, "resetTimer": 10, "powerMeterOnMessage": "QEV_PlayerHome/nMeter/nTrue/nTurnOnMeter", "powerMeterOffMessage": "QEV_PlayerHome/nMeter/nTrue/nTurnOffMeter" } },
            { "name": "Meter", "ObjectBroadcaster": {}, "Hotspot": { "label": "Meter", "use": [ {}, {} ] }, "EnergyDestination": { "powerMeter": true, "resetTimer": 100, "energySource": "Lever" } }
            """));
        var (lever, meter) = (run.Get<EnergySource>("Lever"), run.Get<EnergyDestination>("Meter"));
        run.Call("Lever.EnergySource.ResetObjectToOriginalState");
        // The light has reached the meter and waits there, while the lever's breaker is still off.
        Assert.Equal((true, false), (meter.oNState, lever.breakerOn));

        run.Call("Meter.EnergyDestination.BroadcastToGlowingOrbs");
        // Just short of the lever's 10 seconds all still burns. At 10.2 the meter and the breaker
        // are off together, and the lever is reset.
        run.Advance(9.9);
        Assert.Equal((true, true), (meter.oNState, lever.breakerOn));
        run.Advance(0.3);
        Assert.Equal((false, false, true), (meter.oNState, lever.breakerOn, lever.reset));
    }

    [Fact]
    public void A_full_meter_can_be_used_again_once_it_has_run_empty()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            { "name": "Gauge", "Picture": {}, "Hotspot": { "enabled": false, "label": "Gauge" }, "HeatAndPowerMeter": { "emptyStateSprite": "ui/glyphs#hand", "fullStateSprite": "ui/glyphs#close", "switchIntervalTimer": 5 } }
            """));
        run.Advance(5.2);
        // One interval of 5 seconds has passed, but a meter that was never filled doesn't become
        // usable by that.
        Assert.False(run.Get<Hotspot>("Gauge").Enabled);

        run.Call("Gauge.HeatAndPowerMeter.SetReadiness", 1);
        run.Advance(4.5);
        // At 4.5 of 5 seconds it is still full and can't be used. The next 0.8 seconds lead past
        // the 5, and it is empty and usable.
        Assert.Equal((MeterReadiness.Full, false), (run.Get<HeatAndPowerMeter>("Gauge").Readiness, run.Get<Hotspot>("Gauge").Enabled));
        run.Advance(0.8);
        Assert.Equal((MeterReadiness.Empty, true), (run.Get<HeatAndPowerMeter>("Gauge").Readiness, run.Get<Hotspot>("Gauge").Enabled));
    }

    [Fact]
    public void Nobody_stands_in_a_heap_of_gold_until_it_is_moved()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Open("QEV_TreasureRoom");
        run.Advance(1);
        var foot = run.Root.Find("Gold")!.Position;
        // Taps the floor a little below the foot of the heap, gives the knight 8 seconds to walk
        // and tells whether he came within 0.1 of it. It moves him, so each call starts from where
        // the last one left him.
        bool CanStandThere()
        {
            var at = run.Stage.MainCamera!.ToView(new Vector2(foot.X, foot.Y - 0.03f));
            run.Tap(at.X, at.Y);
            run.Advance(8);
            return Vector3.Distance(foot, run.Newest<Player>()!.Object.Position) < 0.1f;
        }

        // With its hotspot on, the gold would take the tap itself, and he would not be sent to the
        // floor there.
        run.Do(() => run.Get<Hotspot>("Gold").Enabled = false);
        Assert.False(CanStandThere());
        run.Call("Gold.ToggleCollider.TurnOffCollider");
        Assert.True(CanStandThere());
        run.Call("Gold.ToggleCollider.TurnOnCollider");
        // He stands in the heap by now, so another walk would prove nothing, and the wall itself
        // is asked.
        Assert.True(run.Get<Wall>("Gold").Enabled);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_full_star_can_be_seen_for_a_moment_unless_somebody_pushes_on(bool pushesOn)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "push-bar", "name": "Bar" }"""));
        var (bar, sign) = (run.Get<LoadingBarProgress>("Bar"), run.Get<Picture>("Bar"));
        run.Do(bar.StartProgress);
        for (var push = 0; push < 5; push++)
            run.Do(bar.IncreaseProgress);
        run.Do(bar.EndProgress);
        // The count is back at 0 at once, but the sign still shows the last picture.
        Assert.Equal((true, bar.loadingBarSprites[^1], 0), (sign.Enabled, sign.art, bar.SpritesIndex));

        // Starting anew within that moment must keep the sign up when the moment is over.
        if (pushesOn)
            run.Do(bar.StartProgress);
        run.Advance(1);
        // Either way the first picture is back. The sign is hidden only if nobody pushed on.
        Assert.Equal((pushesOn, bar.loadingBarSprites[0]), (sign.Enabled, sign.art));
    }

    [Theory]
    [InlineData("effect/leaves")]
    [InlineData("effect/bubbles")]
    [InlineData("effect/stars")]
    public void What_flies_off_a_thing_is_soon_gone(string effect)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""{ "name": "Heap", "Lively": { "effect": "{{effect}}" } }"""));
        for (var i = 0; i < 3; i++)
            run.Call("Heap.Lively.Answer");
        run.Advance(0.5);
        // Each answer makes particles of its own, so three are there at the same time and all
        // three have to go.
        Assert.Equal(3, run.Scenes.Current.FindAll<Particles>().Count);
        run.Advance(8);
        Assert.Empty(run.Scenes.Current.FindAll<Particles>());
    }

    /// <summary>Which lamps light up alone, until it is the child's turn.</summary>
    private static List<int> WatchLamps(Run run)
    {
        // A second call has to give the same list if the game shows the same lamps, so it holds
        // numbers in the order of lighting up.
        List<int> shown = [];
        var lamps = run.Newest<LightMatch>()!.Object.FindAll<ActivityLight>();
        // The child's turn may still be on from the round before. Without this wait the next one
        // would end at once, with an empty list.
        run.Await(() => !IsChildsTurn());
        run.Await(() =>
        {
            // Moments when several lamps glow together are passed over. A lamp is seen glowing in
            // many looks, so it is added only if it isn't the last one in the list, and one that
            // blinked twice in a row would be listed once. The last of an empty list is 0, so
            // numbers have to start above that.
            if (lamps.FindAll(lamp => lamp.transmitter && lamp.Object.Get<Picture>()!.art == lamp.glowSprite) is [var one] && shown.LastOrDefault() != one.transmitterID)
                shown.Add(one.transmitterID);
            return IsChildsTurn();
        });
        return shown;

        // One taking lamp with its hotspot on is enough.
        bool IsChildsTurn() => lamps.Exists(lamp => lamp.reciever && lamp.Object.Get<Hotspot>()!.Enabled);
    }
}


/*
 * Follows what the knight can carry from the hand to the bag, the ground, the cupboard, the save
 * and back again. A test starts a run with JSON added to a scene, plays action lists or sends
 * touches, lets time pass and compares records that have to agree: the objects in the scene, the
 * counts in RuntimeInventory, and variable 22, which is true here while something is held. What
 * lies about is also kept in DroppableManager.ItemsDropped, and what waits for a cupboard in
 * StorageManager.Waiting. Swipe, at the end, turns a movement into the touches of one finger.
 */
namespace Lumenwise.Tests.Game;

/// <summary>
/// xUnit makes a new instance for each test case, so no two cases share a folder or find each
/// other's saves.
/// </summary>
public sealed class CarriedItemTests : IDisposable
{
    /// <summary>
    /// A pair of boots and the action lists that move them, written as children of a scene. "take"
    /// puts the boots in the hand, "drop" lays down what is held half a unit lower, "lose" deletes
    /// it, and "store" and "keep" put it in the bag. "keep" names the boots, while "store" names
    /// nothing and so works for whatever is held. "lace" switches off buttons 1 and 2 of the two
    /// that the boots have.
    /// </summary>
    private const string Household = """
        { "name": "Boots", "id": 71, "at": [4, 1], "tag": "GlobalInventory", "HandableItem": { "handableType": "Boots" }, "Hotspot": { "label": "Boots", "use": [ {}, {} ] } },
        { "name": "take", "ActionList": { "actions": [ { "ActionPairItemToHand": { "obToAffect": "Boots", "setPosition": true, "newPosition": [0.1, 0.2] } } ] } },
        { "name": "drop", "ActionList": { "actions": [ { "ActionDropHandable": { "setDropDistance": true, "dropDistance": 0.5 } } ] } },
        { "name": "lose", "ActionList": { "actions": [ { "ActionDeleteHandableFromPlayer": {} } ] } },
        { "name": "store", "ActionList": { "actions": [ { "ActionCheckandRemoveHandableFromPlayer": {} } ] } },
        { "name": "keep", "ActionList": { "actions": [ { "ActionCheckandRemoveHandableFromPlayer": { "_gameObject": "Boots" } } ] } },
        { "name": "lace", "ActionList": { "actions": [
          { "ActionChangeHandableHotspotInteraction": { "hotspot": "Boots", "number": 1, "changeType": "Disable" } },
          { "ActionChangeHandableHotspotInteraction": { "hotspot": "Boots", "number": 2, "changeType": "Disable" } } ] } }
        """;

    /// <summary>
    /// Saves go here in the tests that begin with StartIn, which lets them load a game, or read and
    /// change its text.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// The runs end inside the tests with their using, so this comes after them. Without recursive,
    /// Delete would throw as soon as a save lies in the folder.
    /// </summary>
    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A child learns to read: no word may stand the wrong way round.</summary>
    [Theory]
    [InlineData(41, true)]
    [InlineData(0, false)]
    public void What_he_holds_turns_with_him_but_no_letters_do(int item, bool readsAlways)
    {
        // Item 41 can be read from either side and item 0 is mirrored with the knight, as the two
        // rows above expect.
        using var run = Story.Start(("QEV_PlayerHome", Household));
        run.Call("Knight.HandableSpawner.AddHandable", item);
        var held = run.Get<Picture>("Held");
        // Left comes twice, so a picture that is turned once and not turned back is noticed too.
        foreach (var facing in new[] { Facing.Left, Facing.Right, Facing.Left })
        {
            run.Do(() => Player.Instance.Face(facing));
            run.Advance(0.1);
            // A negative scale mirrors the picture and so does isFlipped, and both together cancel
            // out. The inequality is therefore true when the picture is seen mirrored. For item 0
            // that has to be so when he looks left; for item 41 never, so on the left its flip
            // must undo the scale.
            Assert.Equal(facing == Facing.Left && !readsAlways, held.Object.WorldPlace.Scale.X < 0 != held.isFlipped);
        }
    }

    /// <summary>
    /// Goes through the life of one object in order: on the ground, in the hand, on the ground, in
    /// the hand, gone. Each part needs the state that the one before it left behind.
    /// </summary>
    [Fact]
    public void Something_is_taken_looked_at_dropped_and_lost()
    {
        using var run = Story.Start(("QEV_PlayerHome", Household));
        var (hand, boots) = (run.Root.Find("Held")!, run.Root.Find("Boots")!);
        Assert.False(run.Asks(new ActionIsItemInHand()));

        run.Call("take.ActionList.Play");
        // Position is relative to the parent, so it must be the newPosition of the list as soon as
        // the hand is the parent.
        Assert.Equal((hand, new Vector3(0.1f, 0.2f, 0)), (boots.Parent, boots.Position));
        Assert.True(run.Asks(new ActionIsItemInHand()));
        Assert.True(run.Asks(new ActionCheckHandableType()));
        Assert.False(run.Asks(new ActionCheckForBoloParts()));
        // The kind is written "Boots" in the JSON; small letters have to match it as well.
        Assert.True(run.Asks(new ActionCheckHandableItemType { tagsToCheck = "boots" }));
        Assert.True(run.Get<HandableItem>("Boots").isChildOfPlayer);
        Assert.False(run.Asks(new ActionCheckHandableItemType { tagsToCheck = "Lunch" }));

        run.Call("lace.ActionList.Play");
        // Numbers count from zero: 1 switches off the second button and leaves the first alone.
        Assert.Equal([true, false], run.Get<Hotspot>("Boots").use.Select(button => button.enabled));
        // Number 2 lies just behind the last button. It must leave a line in the log and not stop
        // the list with an exception.
        Assert.Contains("Cannot change Hotspot Boots's Use button 2 because it doesn't exist!", run.Log.Lines);

        // Measured in the world and not relative to the parent, because dropping changes the
        // parent from the hand to the scene.
        var height = boots.WorldPosition.Y;
        run.Call("drop.ActionList.Play");
        Assert.Equal((run.Scenes.Current, height - 0.5f), (boots.Parent, boots.WorldPosition.Y));

        run.Call("take.ActionList.Play");
        // Set by hand first, so that the false at the end can come from nothing but "lose".
        run.Variables.Set(22, true);
        run.Call("lose.ActionList.Play");
        Assert.Equal((null, false), (run.Root.Find("Boots"), run.Variables.GetBool(22)));
    }

    /// <summary>
    /// The same list is played twice, once with the boots on the ground and once with them in the
    /// hand, and it may work the second time alone.
    /// </summary>
    [Fact]
    public void Only_what_is_held_goes_into_the_bag()
    {
        using var run = Story.Start(("QEV_PlayerHome", Household));

        run.Call("keep.ActionList.Play");
        Assert.NotNull(run.Root.Find("Boots"));

        run.Call("take.ActionList.Play");
        run.Call("keep.ActionList.Play");
        // Gone from the scene and counted once in the bag: moved, neither lost nor doubled.
        Assert.Equal((null, 1), (run.Root.Find("Boots"), RuntimeInventory.Instance.Count((int)HandableType.Boots)));
    }

    /// <summary>
    /// The boots belong to the home scene but are dropped in the yard. From then on the yard has to
    /// show them, and home must not put them back at their first place.
    /// </summary>
    [Fact]
    public void What_is_dropped_elsewhere_lies_there_after_a_load()
    {
        // Cuts the line of "drop" out of Household, up to its line end and without the comma, so
        // that the yard gets a "drop" list of its own.
        var lists = Household[Household.IndexOf("{ \"name\": \"drop\"", StringComparison.Ordinal)..].Split("\n")[0].TrimEnd(',');
        // The Replace gives the boots a RememberTransform. It finds its place by the exact text of
        // Household, so a change of spacing there would quietly leave the component out.
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Household.Replace("\"Hotspot\": { \"label\": \"Boots\"", "\"RememberTransform\": {}, \"Hotspot\": { \"label\": \"Boots\"")), ("QEV_KnightsYard", lists)))
        {
            run.Call("take.ActionList.Play");
            run.Do(() => run.Scenes.Open("QEV_KnightsYard"));
            run.Advance(0.3);
            run.Call("drop.ActionList.Play");
            run.Advance(0.3);
            Assert.False(run.Asks(new ActionIsItemInHand()));
            run.Save(0);
            run.Load(0);
            // Single demands exactly one thing on the ground: after the load it may be neither
            // missing nor there twice.
            Assert.Equal("Boots", run.Root.FindAll<LyingItem>().Single().Object.Get<Hotspot>()!.label, ignoreCase: true);

            run.Do(() => run.Scenes.Open("QEV_PlayerHome"));
            run.Advance(0.3);
            Assert.Null(run.Root.Find("Boots"));
        }
    }

    /// <summary>Most versions wrote small letters, some wrote capitals.</summary>
    [Theory]
    [InlineData("x", "y")]
    [InlineData("X", "Y")]
    public void What_was_dropped_in_another_version_lies_where_it_was(string x, string y)
    {
        // The backslashes are part of the text searched for: the position stands in the save as
        // JSON inside a JSON string, where quotes are escaped.
        const string place = """\"x\":4,\"y\":2""";
        using (var run = Story.StartIn(folder, ("QEV_KnightsYard", "")))
        {
            // Puts the record straight into the list, so the place is known to the digit and no
            // walk or fall can change it.
            run.Do(() => DroppableManager.ItemsDropped.Add(new DroppableData { handableID = (int)HandableType.Lunch, itemName = "Lunch1", sceneName = "QEV_KnightsYard", handableTransform = new Vector3(4, 2, 0) }));
            run.Save(0);
            var file = Directory.GetFiles(folder, "*.savj").Single();
            var game = File.ReadAllText(file);
            // Guards the Replace below. If the save were written differently, nothing would be
            // replaced and the row with capitals would pass without testing anything.
            Assert.Contains(place, game);

            // Renames the two keys and leaves the numbers. The row with small letters writes the
            // same text again and shows that the plain way works.
            File.WriteAllText(file, game.Replace(place, place.Replace("x", x).Replace("y", y)));
            run.Load(0);
            Assert.Equal(new Vector3(4, 2, 0), run.Root.Find("Lunch1")!.WorldPosition);
        }
    }

    /// <summary>
    /// Three ways out of the hand for something that came from the bag and has no object in the
    /// scene's JSON. "lose" leaves none, "store" leaves one in the bag, "drop" leaves none in the
    /// bag but one on the ground.
    /// </summary>
    [Theory]
    [InlineData("lose", 0, false)]
    [InlineData("store", 1, false)]
    [InlineData("drop", 0, true)]
    public void What_is_chosen_from_the_bag_is_in_the_hand(string list, int left, bool liesThere)
    {
        using var run = Story.Start(("QEV_PlayerHome", Household));
        run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
        run.Advance(0.1);
        Assert.True(run.Asks(new ActionIsItemInHand()));
        Assert.True(run.Asks(new ActionCheckHandableItemType { tagsToCheck = "Lunch" }));

        run.Call($"{list}.ActionList.Play");
        run.Advance(0.1);
        Assert.False(run.Asks(new ActionIsItemInHand()));
        Assert.Equal((left, false), (RuntimeInventory.Instance.Count((int)HandableType.Lunch), run.Variables.GetBool(22)));
        // Asks for a picture too, since something dropped without one would lie there unseen.
        Assert.Equal(liesThere, run.Root.FindAll<LyingItem>().Exists(thing => thing.thing.art is not null));
    }

    /// <summary>So does the door of each mini-game, and whoever closes the window in there begins from that save.</summary>
    [Theory]
    [InlineData("lose", 0)]
    [InlineData("store", 1)]
    public void What_leaves_the_hand_when_the_game_is_saved_is_not_in_it_twice(string list, int left)
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", Household)))
        {
            run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
            run.Advance(0.1);
            // No Advance stands between this and the save, so the save must already know that the
            // hand is empty. If it still held the lunch, the load would give 1 for "lose" or 2 for
            // "store".
            run.Call($"{list}.ActionList.Play");
            run.Save(0);
            run.Load(0);
            Assert.Equal(left, RuntimeInventory.Instance.Count((int)HandableType.Lunch));
        }
    }

    /// <summary>
    /// Checks the table of items against the enum first, then three items against their kinds.
    /// </summary>
    [Fact]
    public void Each_item_is_of_a_kind_and_stays_in_the_hand_when_a_chest_is_opened()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Chest", "id": 71, "Hotspot": { "label": "Chest" }, "Container": {} }"""));
        // Both sides are sorted, so this compares contents and not order. A kind without an item,
        // an item of an unknown kind and a kind that occurs twice all fail.
        Assert.Equal(Enum.GetNames<HandableType>().Order(), RuntimeInventory.Instance.items.items.Select(item => item.handableType).Order());

        foreach (var (item, kind) in ((int, string)[])[(24, "MuralStone1"), (49, "Arrow"), (5, "Wood")])
        {
            run.Call("Knight.HandableSpawner.AddHandable", item);
            run.Advance(0.1);
            Assert.True(run.Asks(new ActionCheckHandableItemType { tagsToCheck = kind }));

            run.Call("Chest.Container.Open");
            run.Call("Chest.Container.Close");
            // Opening and closing the chest must neither put the item away nor count it again.
            Assert.Equal(1, RuntimeInventory.Instance.Count(item));
        }
    }

    /// <summary>
    /// One lunch goes through all the gestures in turn, so the expected counts follow from the
    /// steps before: 1 in the hand, 1 in the bag, 0 on the ground, and 1 again when it is taken up.
    /// </summary>
    [Fact]
    public void A_swipe_puts_away_what_is_held_or_drops_it_and_what_lies_there_can_be_moved_and_taken_again()
    {
        using var run = Story.StartIn(folder, ("QEV_KnightsYard", """{ "name": "Here", "at": [6, 1.5], "Marker": {} }, { "name": "Floor", "Floor": { "outline": "0,500 1280,500 1280,700 0,700" } }"""));
        run.Do(() => Player.Instance.WalkTo(run.Get<Marker>("Here")));
        run.Advance(5);
        run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
        run.Advance(0.1);

        Swipe(run, "Held", new Vector2(120, -60)); // neither up nor down
        Assert.True(run.Variables.GetBool(22));
        // In the view y grows downwards, so a negative y is a swipe up, which puts the lunch in
        // the bag.
        Swipe(run, "Held", new Vector2(0, -200));
        Assert.Equal((false, 1), (run.Variables.GetBool(22), RuntimeInventory.Instance.Count((int)HandableType.Lunch)));

        // Choosing it from the bag brings it back to the hand, where the next swipe can take hold
        // of it.
        run.Do(() => RuntimeInventory.Instance.Selected = (int)HandableType.Lunch);
        run.Advance(0.1);
        Swipe(run, "Held", new Vector2(0, 150));
        Assert.Equal((false, 0), (run.Variables.GetBool(22), RuntimeInventory.Instance.Count((int)HandableType.Lunch)));
        // The name is that of the item with a number behind it.
        Assert.NotNull(run.Root.Find("Lunch1"));

        run.Advance(0.5);
        Swipe(run, "LyingThing", new Vector2(-300, -250)); // up into the air: it falls
        run.Advance(0.5);
        var place = run.Root.Find("Lunch1")!.WorldPosition;
        Assert.InRange(place.X, 1, 4);
        // The range is narrow on purpose: wherever the finger let go, the lunch has to come down
        // to the floor and not hang in the air.
        Assert.InRange(place.Y, 2.1f, 2.2f);

        run.Save(0);
        run.Load(0);
        Assert.Equal(place, run.Root.Find("Lunch1")!.WorldPosition);
        // A way of zero presses and releases on one point, which is a tap. The three seconds after
        // it give the knight time to walk there.
        Swipe(run, "LyingThing", Vector2.Zero);
        run.Advance(3);
        Assert.Equal((null, true, 1), (run.Root.Find("Lunch1"), run.Variables.GetBool(22), RuntimeInventory.Instance.Count((int)HandableType.Lunch)));
        // If the record stayed, the lunch would be in the hand and come back on the ground as
        // well.
        Assert.Empty(DroppableManager.ItemsDropped);
    }

    /// <summary>
    /// He stands still and drops four times, so without a rule for the place the four would lie on
    /// one point and cover each other.
    /// </summary>
    [Fact]
    public void What_is_dropped_on_the_same_spot_lies_beside_it()
    {
        using var run = Story.Start(("QEV_KnightsYard", """{ "name": "Here", "at": [6, 1.5], "Marker": {} }"""));
        run.Do(() => Player.Instance.WalkTo(run.Get<Marker>("Here")));
        run.Advance(5);
        for (var i = 0; i < 4; i++)
        {
            run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
            run.Advance(0.1);
            Swipe(run, "Held", new Vector2(0, 150));
            run.Advance(0.5);
        }

        // Measures from each record to the others. With fewer than two records there is nothing to
        // measure and this passes, which is why the count is checked below.
        run.Do(() => Assert.All(DroppableManager.ItemsDropped.SelectMany(one => DroppableManager.ItemsDropped.Where(other => other != one).Select(other => Vector3.Distance(one.handableTransform, other.handableTransform))), distance => Assert.True(distance > 0.5f)));
        Assert.Equal(4, run.Scenes.Current.FindAll<LyingItem>().Count);
    }

    /// <summary>Every touch there goes to the friend, and nobody sees what lies behind him. The way out leads off to another place before the player gets to it.</summary>
    [Theory]
    [InlineData("""{ "name": "Friend", "at": [5, 1.6], "Figure": { "order": 500 }, "BoxCollider": { "size": [1.6, 2], "offset": [0, 1] }, "Hotspot": { "label": "Friend" } }""")]
    [InlineData("""{ "name": "WayOut", "at": [5.2, 1.5], "Trigger": { "size": [0.7, 1.2], "run": "travel", "with": [ "QEV_PlayerHome", "" ] } }""")]
    public void What_falls_where_nobody_could_take_it_lies_beside_it_and_so_does_what_already_lay_there(string inTheWay)
    {
        // He stops at x 6 and looks left, while the friend and the way out stand near x 5, where
        // the lunch would come down.
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_KnightsYard", $$"""{ "name": "Here", "at": [6, 1.5], "Marker": {} }, { "name": "Floor", "Floor": { "outline": "500,500 1280,500 1280,700 500,700" } }, {{inTheWay}}"""));
        run.Open("QEV_KnightsYard");
        run.Do(() => Player.Instance.WalkTo(run.Get<Marker>("Here")));
        run.Advance(5);
        run.Do(() => Player.Instance.Face(Facing.Left));
        run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
        run.Advance(0.1);
        Swipe(run, "Held", new Vector2(0, 150));
        run.Advance(0.5);
        TakeAgain();

        run.Open("QEV_PlayerHome");
        // Now the lunch is in the way from the start, as in a saved game. It is added while home
        // is open, so that the yard lays it out when it opens.
        run.Do(() => DroppableManager.ItemsDropped.Add(new DroppableData { handableID = (int)HandableType.Lunch, itemName = "Lunch1", sceneName = "QEV_KnightsYard", handableTransform = new Vector3(5.1f, 1.5f, 0) }));
        run.Open("QEV_KnightsYard");
        run.Advance(0.1);
        TakeAgain();

        // Taps the lunch and expects it in the bag with the knight still in the yard: the friend
        // did not take the touch and the way out did not lead him off. It starts from a count of 0
        // and removes the lunch at the end, so it can be used twice.
        void TakeAgain()
        {
            Assert.Equal(0, RuntimeInventory.Instance.Count((int)HandableType.Lunch));
            Swipe(run, "LyingThing", Vector2.Zero);
            run.Advance(3);
            Assert.Equal(("QEV_KnightsYard", 1), (run.Scenes.Current.Name, RuntimeInventory.Instance.Count((int)HandableType.Lunch)));
            run.Do(() => RuntimeInventory.Instance.Remove((int)HandableType.Lunch));
        }
    }

    /// <summary>
    /// The broom is picked up in the yard and the knight goes home with it. When he takes the lunch
    /// there, the broom must return to the yard's chest, although that scene is not open.
    /// </summary>
    [Fact]
    public void A_tool_goes_back_to_the_cupboard_of_its_own_place_also_from_elsewhere()
    {
        const int broom = 52;
        // The chest already holds one thing, which has to be there still, and in front, when the
        // broom arrives.
        const string cupboard = """{ "name": "Chest", "id": 71, "Hotspot": { "label": "Chest" }, "Container": { "entries": [ { "id": 1 } ] }, "RememberContainer": {} }""";
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_KnightsYard", cupboard));
        run.Open("QEV_KnightsYard");
        run.Advance(0.1);
        run.Call("Knight.HandableSpawner.AddHandable", broom);
        run.Advance(0.1);
        run.Open("QEV_PlayerHome");
        run.Advance(0.1);
        run.Call("Knight.HandableSpawner.AddHandable", (int)HandableType.Lunch);
        run.Advance(0.1);
        Assert.Equal([(int)HandableType.Lunch], RuntimeInventory.Instance.Carried.Select(item => item.id));

        // Saved before the yard is opened again, so the broom that is on its way to the chest has
        // to survive the load.
        run.Save(0);
        run.Load(0);
        // The second visit shows that the broom is handed over once and not again each time the
        // scene opens.
        for (var visit = 0; visit < 2; visit++)
        {
            run.Open("QEV_KnightsYard");
            run.Advance(0.1);
            Assert.Equal([(1, 1), (broom, 1)], run.Get<Container>("Chest").entries.Select(entry => (entry.id, entry.count)));
            run.Open("QEV_PlayerHome");
            run.Advance(0.1);
        }
    }

    [Fact]
    public void Behind_the_moon_door_nobody_needs_a_broom_and_it_waits_in_the_chest()
    {
        const int broom = 52;
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Open("QEV_KnightsYard");
        run.Call("Knight.HandableSpawner.AddHandable", broom);
        run.Advance(0.1);
        // The door and the chest are the yard's own; this test adds nothing there.
        run.Call("MoonDoor.Hotspot.Tap");
        run.Until(() => run.Root.Find("MinigameLoading")!.IsActive);

        // The chest is asked as well, because an empty hand alone could also mean that the broom
        // was lost.
        Assert.Equal(RuntimeInventory.None, RuntimeInventory.Instance.Selected);
        Assert.Contains(run.Get<Container>("Chest").entries, entry => entry.id == broom);
    }

    /// <summary>Whatever small game he comes from, and however he went there.</summary>
    [Fact]
    public void What_he_holds_makes_room_for_a_gift_and_lies_in_the_chest()
    {
        const int broom = 52, feather = 89;
        using var run = Story.Start(("QEV_PlayerHome", ""), ("QEV_KnightsYard", """
            { "name": "Chest", "id": 71, "Hotspot": { "label": "Chest" }, "Container": {}, "RememberContainer": {} }, { "name": "Door", "RewardCheck": {} }
            """));
        run.Open("QEV_KnightsYard");
        run.Call("Knight.HandableSpawner.AddHandable", broom);
        run.Advance(0.1);
        run.Open("QEV_PlayerHome");
        // Written while he is at home, so that RewardCheck in the yard finds the gift waiting when
        // the scene opens. The flag is a number but the item is text, and both keys begin with the
        // name of the profile.
        run.Preferences.Set($"{run.Story.ProfileName} MainGameRewardCheck", 1);
        run.Preferences.Set($"{run.Story.ProfileName} CurrentRewardID", $"{feather}");
        run.Open("QEV_KnightsYard");
        run.Advance(0.1);

        // Single also fails if the feather landed in the chest too, or the broom twice.
        Assert.Equal((feather, broom), (RuntimeInventory.Instance.Selected, Assert.Single(run.Get<Container>("Chest").entries).id));
    }

    /// <summary>
    /// Neither the festival nor the map room has a cupboard, so a tool put away there has to turn
    /// up in the cabinet at home.
    /// </summary>
    [Fact]
    public void What_is_put_away_where_no_cupboard_stands_is_found_at_home()
    {
        const int spade = 8, broom = 52, rod = 113;
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Cabinet", "id": 71, "Hotspot": { "label": "Cupboard" }, "Container": {} }"""), ("QEV_MarshesFestival", ""), ("QEV_MapRoom", ""));
        run.Do(() => StorageManager.Waiting.Add(new StoredItem { sceneName = "QEV_MarshesFestival", itemID = spade })); // so it stands in older saves

        foreach (var (place, tool, kind) in ((string, int, string)[])[("QEV_MarshesFestival", broom, "Sweeper"), ("QEV_MapRoom", rod, "FishingRod")])
        {
            run.Open(place);
            run.Advance(0.1);
            run.Call("Knight.HandableSpawner.AddHandable", tool);
            run.Advance(0.1);
            // The object in the hand bears the name of its kind, which is why the kind stands in
            // the table beside the number.
            run.Call($"{kind}.HandableItem.ReturnToCabinet", 1);
            run.Advance(0.1);
            Assert.Empty(RuntimeInventory.Instance.Carried);
        }

        run.Open("QEV_PlayerHome");
        run.Advance(0.1);
        // In the order in which they were put away, with the one that already waited in front.
        Assert.Equal([spade, broom, rod], run.Get<Container>("Cabinet").entries.Select(entry => entry.id));
        // Has to be empty once the cabinet has them, or they would be handed out a second time.
        Assert.Empty(StorageManager.Waiting);
    }

    [Fact]
    public void Each_place_that_is_said_to_have_a_cupboard_has_one()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));

        // Reads the content itself and looks for the text of the component. An empty list of
        // cupboards would pass here, so the next line asks for one place by name.
        Assert.All(StorageManager.Instance.cupboards, place => Assert.Contains("\"Container\":", File.ReadAllText(Path.Combine(TestRun.ContentFolder(), $"scenes/{place}.json"))));
        Assert.Contains(HandableSceneName.QEV_GardenaMajorWest, StorageManager.Instance.cupboards);
    }

    /// <summary>There it lay on the wall, among all that was dropped.</summary>
    [Fact]
    public void A_piece_that_was_hung_up_in_an_older_version_hangs_in_its_gap()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        // snapped marks the piece as hung up, though its record stands in the same list as things
        // on the ground.
        run.Do(() => DroppableManager.ItemsDropped.Add(new DroppableData { snapped = true, handableID = 24, itemName = "MuralStone11", handableTransform = new Vector3(7, 4, 0) }));
        // The piece has to hang there on the second visit too, when the record has already been
        // dealt with once.
        for (var visit = 0; visit < 2; visit++)
        {
            run.Open("QEV_MapRoom");
            run.Advance(0.3);
            // The second stone is checked to show that the one gap is filled and not the whole
            // wall.
            Assert.Equal((true, false), (run.Root.Find("mural-stone-1")!.Shown, run.Root.Find("mural-stone-2")!.Shown));
            Assert.Empty(run.Root.FindAll<LyingItem>());
            run.Open("QEV_PlayerHome");
        }
    }

    /// <summary>
    /// Drags a piece with one finger while a second comes and goes. The second must neither zoom
    /// nor make him walk, and the piece has to jump before the first finger lets go.
    /// </summary>
    [Fact]
    public void A_piece_that_lies_about_jumps_into_its_gap()
    {
        using var run = Story.Start(("QEV_MapRoom", Story.Counter + """
            { "name": "Here", "at": [6, 1.5], "Marker": {} }, { "name": "Gap", "hidden": true, "at": [8, 5], "SnapPlace": { "item": 24, "run": "Count" } }
            """));
        run.Do(() => Player.Instance.WalkTo(run.Get<Marker>("Here")));
        run.Advance(5);
        run.Call("Knight.HandableSpawner.AddHandable", 24);
        run.Advance(0.1);
        Swipe(run, "Held", new Vector2(0, 150));
        run.Advance(0.6);

        var pinched = 0f;
        // Adds up each change of zoom, so it stays 0 if two fingers are never taken for a pinch.
        PlayerInput.Instance.Pinched += change => pinched += change;
        var thing = run.Root.Find("MuralStone11")!;
        var camera = run.Stage.MainCamera!;
        run.Take(new PressEvent(0, camera.ToView(new Vector2(thing.WorldPosition.X, thing.WorldPosition.Y + 0.3f))));
        run.Take(new PressEvent(1, new Vector2(600, 500))); // another finger rests beside it
        run.Advance(0.1);
        // Still a whole unit below the gap at (8, 5), so nothing may be counted yet.
        run.Take(new MoveEvent(0, camera.ToView(new Vector2(8, 4))));
        run.Advance(0.1);
        Assert.Equal((0, 0), (run.Counted(), pinched));
        run.Take(new ReleaseEvent(1, new Vector2(600, 500)));
        run.Advance(0.5);
        // Comes down again as a fresh touch low in the view while the piece is held.
        run.Take(new PressEvent(1, new Vector2(600, 620)));
        run.Advance(0.1);
        Assert.False(Player.Instance.IsWalking);
        // Now 0.3 below the gap, which is near enough: the gap plays Count once and the piece on
        // the ground is gone.
        run.Take(new MoveEvent(0, camera.ToView(new Vector2(8, 4.7f))));
        run.Advance(0.1);
        Assert.Equal((1, true), (run.Counted(), thing.IsDestroyed));
    }

    /// <summary>
    /// Presses on the thing, moves and lets go, with a moment between the steps so that the game
    /// sees them one by one. The way is in units of the view and not of the world. The thing must
    /// exist, and the press lands exactly on its position.
    /// </summary>
    private static void Swipe(Run run, string thing, Vector2 way)
    {
        var place = run.Root.Find(thing)!.WorldPosition;
        var at = run.Stage.MainCamera!.ToView(new Vector2(place.X, place.Y));
        run.Take(new PressEvent(0, at));
        run.Advance(0.1);
        run.Take(new MoveEvent(0, at + way));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, at + way));
        run.Advance(0.1);
    }
}

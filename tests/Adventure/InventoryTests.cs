/*
 * Checks what the player carries, what a container holds, and what of both a place remembers.
 * Start builds the place Shed with two lists, "knock" and "unlock", which leave 10 or 20 in
 * variable 0, so a test can tell which of them a tap on the Door has run. Going to Garden and back
 * to Test shows what has been remembered.
 */
namespace Lumenwise.Tests.Adventure;

public sealed class InventoryTests
{
    /// <summary>
    /// The Door runs "knock" for a plain use and "unlock" for item 1. The Chest starts with two of
    /// item 2.
    /// </summary>
    private const string Shed = """
        {
          "name": "Test", "SceneSettings": { "number": 1 },
          "children": [
            { "template": "adventure", "lives": "Run" },
            { "name": "Knight", "lives": "Run", "Player": {} },
            { "name": "Chest", "id": 1, "Container": { "entries": [ { "id": 2, "count": 2 } ] }, "RememberContainer": {} },
            { "name": "Door", "id": 2, "RememberHotspot": {}, "Hotspot": { "label": "Door", "use": [ { "run": "knock" } ], "inventory": [ { "item": 1, "run": "unlock" } ], "examine": { "run": "knock" } } }
          ]
        }
        """;

    private static string Say(string name, int number) =>
        $$"""{ "name": "{{name}}", "ActionList": { "actions": [ { "ActionSetVariable": { "variable": 0, "value": {{number}} } } ] } }""";

    private static Run Start() => Village.StartAt(Shed, ("lists/knock", Say("knock", 10)), ("lists/unlock", Say("unlock", 20)));

    [Fact]
    public void A_chosen_item_is_used_on_what_it_fits()
    {
        using var run = Start();
        var inventory = run.Get<RuntimeInventory>("Adventure");
        List<(int, int)> added = [];
        inventory.Added += (id, amount) => added.Add((id, amount));
        // Item 0 is in his hand but the Door has no entry for it, so the tap falls back to the
        // plain use and gives 10.
        inventory.Add(0, 3, selectAfter: true);
        run.Call("Door.Hotspot.Tap");

        Assert.Equal(10, run.Variables.GetInt(0));

        inventory.Add(1, selectAfter: true, addToFront: true);
        run.Call("Door.Hotspot.Tap");

        // Item 1 stays selected after its use, and addToFront has put it before item 0, which was
        // there first.
        Assert.Equal((20, 1, 1), (run.Variables.GetInt(0), inventory.Selected, inventory.Carried[0].id));
        Assert.Equal([(0, 3), (1, 1)], added);

        // Now the Door has an entry for item 0 as well. Variable 0 still holds 20, so the 10 below
        // can only come from this tap.
        run.Get<Hotspot>("Door").inventory.Add(new() { item = 0, run = run.List("knock") });
        inventory.Selected = 0;
        run.Call("Door.Hotspot.Tap");

        Assert.Equal((10, 0), (run.Variables.GetInt(0), inventory.Selected)); // both fit: it is the one in his hand

        // Removing the last piece of the selected item also clears the selection. Item 0 goes from
        // 3 to 1 and is still carried.
        inventory.Selected = 1;
        inventory.Remove(1);
        inventory.Remove(0, 2);

        Assert.Equal((0, 1, RuntimeInventory.None), (inventory.Count(1), inventory.Count(0), inventory.Selected));
        Assert.Throws<ArgumentException>(() => inventory.Add(77));

        var door = run.Get<Hotspot>("Door");
        (door.inventory[0].enabled, door.examine!.enabled) = (false, false);
        run.Open("Garden");
        run.Open("Test");
        // The Door is fetched again after the return, so that the flags are read from the one that
        // is in the place now.
        door = run.Get<Hotspot>("Door");

        Assert.Equal((true, false, false), (door.use[0].enabled, door.inventory[0].enabled, door.examine!.enabled));
    }

    [Fact]
    public void What_a_thing_needs_comes_out_of_the_bag_by_itself()
    {
        using var run = Start();
        var inventory = run.Get<RuntimeInventory>("Adventure");
        inventory.Add(1);
        // Item 1 is carried, but item 0, which does not fit, is in his hand. The tap finds item 1,
        // runs "unlock" and leaves item 1 selected.
        inventory.Add(0, selectAfter: true);
        run.Call("Door.Hotspot.Tap");

        Assert.Equal((20, 1), (run.Variables.GetInt(0), inventory.Selected));
    }

    [Fact]
    public void What_a_container_holds_of_another_version_is_kept_but_not_offered()
    {
        using var run = Start();
        // No entry with the number 250 is offered after a return. The second visit shows that it
        // also outlasts being remembered again from a chest that no longer lists it.
        run.Get<Container>("Chest").entries.Insert(0, new ItemCount { id = 250 });
        for (var visit = 0; visit < 2; visit++)
        {
            run.Open("Garden");
            run.Open("Test");
            Assert.Equal([2], run.Get<Container>("Chest").entries.Select(entry => entry.id));
        }

        Assert.Contains("250", SaveSystem.Instance.LevelStorage.Levels[0].records[0].data);
    }

    [Fact]
    public void A_container_gives_out_what_it_holds_and_remembers_the_rest()
    {
        using var run = Start();
        List<string> told = [];
        run.Do(() =>
        {
            Container.Opened += _ => told.Add("open");
            // Taken has to be raised before the count goes down: the handler looks the entry up
            // and expects the old number, 1 for item 0 and 3 for item 2.
            Container.Taken += id => told.Add($"{id}: {run.Get<Container>("Chest").entries.Find(entry => entry.id == id)!.count}");
            Container.Closed += _ => told.Add("closed");
            var chest = run.Get<Container>("Chest");
            chest.Add(2);
            chest.Add(0);
            chest.Open();
            chest.Take(0);
            // The only piece of item 0 is gone by now, so this take tells nothing.
            chest.Take(0);
            chest.Take(2);
        });
        run.Open("Garden");
        run.Open("Test");

        // No step closes the chest by itself, yet "closed" is told last, after the place was left.
        Assert.Equal(["open", "0: 1", "2: 3", "closed"], told);
        Assert.Equal([(2, 2)], run.Get<Container>("Chest").entries.Select(entry => (entry.id, entry.count)));
    }
}

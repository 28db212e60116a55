
/*
 * Follows an item between the scene, the knight's hand and the bag. Tests play the action lists of
 * a small household, or call the knight's HandableSpawner, and then ask the same conditions that a
 * story would ask. The object's parent, the counts in RuntimeInventory and variable 22 show where
 * the item has ended up. Order matters, since dropping, losing and storing act on whatever was
 * taken before.
 */
namespace Lumenwise.Tests.Game;

public sealed class CarriedItemTests
{
    /// <summary>
    /// The Boots lie in the scene from the start, and each other object is an action list played by
    /// its name. "store" names no object and "keep" names the Boots. "lace" addresses two buttons,
    /// of which only number 1 exists, because numbers count from 0.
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

    [Fact]
    public void Something_is_taken_looked_at_dropped_and_lost()
    {
        using var run = Story.Start(("QEV_PlayerHome", Household));
        var (hand, boots) = (run.Root.Find("Held")!, run.Root.Find("Boots")!);
        Assert.False(run.Asks(new ActionIsItemInHand()));

        run.Call("take.ActionList.Play");
        // Held becomes the parent, and newPosition is measured from it, with 0 for the missing
        // depth.
        Assert.Equal((hand, new Vector3(0.1f, 0.2f, 0)), (boots.Parent, boots.Position));
        Assert.True(run.Asks(new ActionIsItemInHand()));
        Assert.True(run.Asks(new ActionCheckHandableType()));
        Assert.False(run.Asks(new ActionCheckForBoloParts()));
        // The kind is matched without regard to case: "boots" finds Boots.
        Assert.True(run.Asks(new ActionCheckHandableItemType { tagsToCheck = "boots" }));
        Assert.True(run.Get<HandableItem>("Boots").isChildOfPlayer);
        Assert.False(run.Asks(new ActionCheckHandableItemType { tagsToCheck = "Lunch" }));

        run.Call("lace.ActionList.Play");
        // Number 1 is the second of the two buttons. Number 2 is past the end, so it changes
        // nothing and only leaves a line in the log.
        Assert.Equal([true, false], run.Get<Hotspot>("Boots").use.Select(button => button.enabled));
        Assert.Contains("Cannot change Hotspot Boots's Use button 2 because it doesn't exist!", run.Log.Lines);

        // The parent changes from the hand to the scene, so only heights in the world can be
        // compared before and after.
        var height = boots.WorldPosition.Y;
        run.Call("drop.ActionList.Play");
        Assert.Equal((run.Scenes.Current, height - 0.5f), (boots.Parent, boots.WorldPosition.Y));

        run.Call("take.ActionList.Play");
        // Set by hand after the taking, so that the false below must come from the deletion.
        run.Variables.Set(22, true);
        run.Call("lose.ActionList.Play");
        Assert.Equal((null, false), (run.Root.Find("Boots"), run.Variables.GetBool(22)));
    }

    [Fact]
    public void Only_what_is_held_goes_into_the_bag()
    {
        using var run = Story.Start(("QEV_PlayerHome", Household));

        // The Boots exist but are not in the hand, so the list must leave them where they lie.
        run.Call("keep.ActionList.Play");
        Assert.NotNull(run.Root.Find("Boots"));

        run.Call("take.ActionList.Play");
        run.Call("keep.ActionList.Play");
        Assert.Equal((null, 1), (run.Root.Find("Boots"), RuntimeInventory.Instance.Count((int)HandableType.Boots)));
    }

    /// <summary>
    /// The item ends in one of three places: nowhere after "lose", in the bag after "store", in the
    /// scene after "drop".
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
        // The pattern is false both when there is no Lunch at all and when it has no picture.
        Assert.Equal(liesThere, run.Root.Find("Lunch")?.Get<Picture>() is { art: not null });
    }

    [Fact]
    public void Each_item_is_of_a_kind_and_what_the_story_asks_for_is_never_left_in_a_cupboard()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Chest", "id": 71, "Hotspot": { "label": "Chest" }, "Container": {} }"""));
        // Both sorted lists are equal only if each kind has exactly one item, so a missing and a
        // doubled kind both fail.
        Assert.Equal(Enum.GetNames<HandableType>().Order(), RuntimeInventory.Instance.items.items.Select(item => item.handableType).Order());

        // The last value is how many remain in the bag after the chest was opened and closed with
        // the item in hand: the Wood is gone from it, the other two are still there.
        foreach (var (item, kind, left) in ((int, string, int)[])[(24, "MuralStone1", 1), (49, "Arrow", 1), (5, "Wood", 0)])
        {
            run.Call("Knight.HandableSpawner.AddHandable", item);
            run.Advance(0.1);
            Assert.True(run.Asks(new ActionCheckHandableItemType { tagsToCheck = kind }));

            run.Call("Chest.Container.Open");
            run.Call("Chest.Container.Close");
            Assert.Equal(left, RuntimeInventory.Instance.Count(item));
        }
    }
}

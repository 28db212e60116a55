/*
 * Plays short stories and looks at the card that names an item: what it says, when it goes, where
 * it lies in the view and how an open container keeps it up. Each test starts its own Run, changes
 * the game through Do or Call and then advances the clock, since the card comes and goes with
 * time. The state is read from the object tree by name, so renaming an object there breaks these
 * tests.
 */
namespace Lumenwise.Tests.Game;

public sealed class ItemCardTests
{
    [Fact]
    public void A_card_tells_what_came_into_his_hand_last_and_goes_by_itself()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Advance(1);
        // Item 142 comes 0.1 seconds after item 1 and the text below has to be the later one's, so
        // a card that kept its first text would fail.
        foreach (var thing in new[] { 1, 142 })
        {
            run.Do(() => HandableSpawner.Instance.AddHandable(thing));
            run.Advance(0.1);
        }

        Assert.Equal(("Warm stone", "It glows like a little sun. We look, and do not touch."), (run.Get<Label>("ItemCard/CardItemName").text, run.Get<Label>("ItemCard/CardItemDetails").text));
        Assert.True(run.Root.Find("ItemCard")!.IsActive);

        run.Advance(8);
        Assert.False(run.Root.Find("ItemCard")!.IsActive);

        run.Do(() => HandableSpawner.Instance.AddHandable(142)); // one more
        run.Advance(0.1);
        Assert.True(run.Root.Find("ItemCard")!.IsActive);

        // Takes the 142 from the loop and the one just added. The card has to go within 0.1
        // seconds, long before its own time is up.
        run.Do(() => RuntimeInventory.Instance.Remove(142, amount: 2)); // both lie in the bed
        run.Advance(0.1);
        Assert.False(run.Root.Find("ItemCard")!.IsActive);
    }

    [Theory]
    [InlineData(1.5, 1009, 1269)]
    [InlineData(11, 11, 271)]
    public void It_lies_where_the_knight_does_not_stand(double knight, float left, float right)
    {
        // Two dollar signs make {{knight}} the hole, so single braces stay plain JSON. The camera
        // stands at 6.4: a knight at 1.5 is left of it and the text must lie between 1009 and
        // 1269, one at 11 is right of it and the text must lie between 11 and 271.
        using var run = Story.Start(("QEV_PlayerHome", $$"""{ "name": "Camera", "at": [6.4, 3.6], "Camera": {} }, { "name": "Here", "at": [{{knight}}, 1.5], "Marker": {} }"""));
        run.Do(() => Player.Instance.WalkTo(run.Get<Marker>("Here")));
        run.Advance(8);
        run.Do(() => HandableSpawner.Instance.AddHandable(142));
        run.Advance(0.5);

        var text = run.Root.Find("ItemCard/CardItemDetails")!.Frame!.InView;
        Assert.InRange(text.Min.X, left, right);
        Assert.InRange(text.Max.X, left, right);
    }

    [Fact]
    public void In_a_cupboard_it_stays_until_the_cupboard_is_shut()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Shelf", "Container": { "entries": [ { "id": 142 } ] }, "Hotspot": { "label": "Shelf" } }"""));
        run.Advance(1);
        run.Call("Shelf.Container.Open");
        run.Advance(0.5);
        run.Call("Place.Button.Click");
        // Longer than the 8 seconds after which the other card has gone by itself.
        run.Advance(10);
        Assert.True(run.Root.Find("ShelfCard")!.IsActive);

        run.Call("Containers.ContainerMenu.Close");
        run.Advance(0.1);
        Assert.False(run.Root.Find("ShelfCard")!.IsActive);
        // Nothing is advanced after this call, so the old card may not come back even for the
        // moment of opening.
        run.Call("Shelf.Container.Open");
        Assert.False(run.Root.Find("ShelfCard")!.IsActive);
    }
}

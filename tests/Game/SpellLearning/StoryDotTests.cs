/*
 * Plays small scenes, written as JSON in each test, with a story dot, a charging place, a mossy
 * stone and a paged panel. Each test starts its own run at home, works the objects by name or by
 * touch, and lets game time pass before it looks. What it sees is packed into one tuple or string,
 * so that a failure shows the whole state at once.
 */
namespace Lumenwise.Tests.Game;

public sealed class StoryDotTests
{
    /// <summary>
    /// The dot needs three things at once: it was woken, its activity is ready, and the knight
    /// stands near. Each is taken away in turn here, and the dot has to fall back to idle.
    /// </summary>
    [Fact]
    public void A_story_dot_wakes_when_the_knight_is_near_until_its_story_was_read()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "story-dot", "name": "Dot", "id": 90, "ActivityReadiness": { "activateBasedOfReadinessOnly": true } }, { "name": "Count", "ActionList": {} }"""));
        var (dot, knight) = (run.Root.Find("Dot")!, run.Newest<Player>()!.Object);

        Assert.Equal((false, "idle"), At(1)); // nobody has woken it
        run.Call("Dot.StoryDot.SparkleOn");
        // The knight counts as near at 6 and no longer at 8, so the limit lies between them.
        Assert.Equal((true, "near"), At(6));
        Assert.Equal((false, "idle"), At(8));
        run.Call("Dot.StoryDot.StoryUnlocked");
        Assert.True(dot.TryCall("StoryEnabled") && dot.TryCall("StoryEnabled", "idle")); // old lists say so: it changes nothing
        Assert.Equal((true, "unlocked"), At(6));
        // The state is set by hand while the story stays unlocked. So the dot has to read it again
        // as time passes, and has to find its way back to "unlocked" without a second call.
        dot.Get<ActivityReadiness>()!.currentActivityState = ActivityState.NotReady;
        Assert.Equal((false, "idle"), At(1)); // nothing to do here now
        dot.Get<ActivityReadiness>()!.currentActivityState = ActivityState.Ready;
        Assert.Equal((true, "unlocked"), At(6));
        run.Call("Dot.StoryDot.Completed");
        Assert.Equal((false, "idle"), At(1));

        (bool, string?) At(float distance)
        {
            // The knight is placed along one axis, so the number is the true distance. The short
            // advance lets the dot notice him before it is read.
            knight.WorldPosition = dot.WorldPosition + new Vector3(distance, 0, 0);
            run.Advance(0.04);
            return (dot.Get<Hotspot>()!.Enabled, dot.Get<Guise>()!.Now);
        }
    }

    [Fact]
    public void A_place_to_charge_asks_for_its_own_cells_and_plays_its_own_list()
    {
        // Index 1 picks the second entry: 7 cells and the list "Count". With the first one the
        // labels would say 3, and "closeLesson" would be played.
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "Chargers", "SuperChargeManager": { "superChargeInfo": [ { "solCellCount": 3, "actionListOnOkButtonClicked": "closeLesson" }, { "solCellCount": 7, "actionListOnOkButtonClicked": "Count" } ] } },
            { "name": "Mill", "Label": {}, "SuperCharge": { "superChargeInfoIndex": 1, "solCellHolderText": "Mill" } },
            { "template": "screen", "name": "Charge", "hidden": true, "children": [ { "template": "button/main", "name": "Ok", "SuperChargeUIManager": { "solCellCountText": "Ok", "okButton": "Ok" } } ] }
            """));
        run.Root.Find("Charge")!.Shown = true;
        run.Call("Ok.Button.Click");

        // One click has to set variable 56, and to play the list once. Both labels take their
        // number from the same entry.
        Assert.Equal((1, "7", "7", 1), (run.Variables.GetInt(56), run.Get<Label>("Mill").text, run.Get<Label>("Ok").text, run.Counted()));
    }

    [Fact]
    public void A_stone_in_a_place_is_rubbed_free_and_the_next_tap_leads_on()
    {
        using var run = Story.Start(("QEV_PlayerHome", Story.Counter + """
            { "name": "MossTrace" }, { "name": "MossyStone", "at": [3, 2], "ScratchCardEffect": { "maskPrefab": "MossTrace" } }, { "name": "BareStone", "RevealedObject": { "wizardsChamberAsset": "Count" } }
            """));
        var (moss, face) = (run.Root.Find("MossyStone")!, run.Root.Find("BareStone")!);
        // Rubbed before scratching is enabled, the stone has to stay without a trace.
        Rub();
        Assert.Empty(moss.Children);

        run.Call("MossyStone.ScratchCardEffect.EnableScratch");
        Rub();
        // One stroke leaves several traces as children of the stone. The range allows for their
        // spacing, but catches a stroke that leaves only its ends or one that piles up objects.
        Assert.InRange(moss.Children.Length, 3, 60);
        run.Advance(5);
        // After the wait the moss is gone and the bare stone stands there, but its list hasn't
        // been played: that takes another tap.
        Assert.Equal((false, true, 0), (moss.Shown, face.Shown, run.Counted()));

        face.Get<RevealedObject>()!.objectRevealed = true;
        Rub();
        Assert.Equal((false, 1), (face.Shown, run.Counted()));

        void Rub()
        {
            // A stroke of 40 to the right, given by its two ends only. The time between them lets
            // frames pass while the finger is down.
            run.Take(new PressEvent(0, new Vector2(300, 400)));
            run.Advance(0.2);
            run.Take(new ReleaseEvent(0, new Vector2(340, 400)));
            run.Advance(0.1);
        }
    }

    [Fact]
    public void A_panel_with_pages_is_turned_from_the_first_to_the_last()
    {
        using var run = Story.Start(("QEV_PlayerHome", """
            {
              "template": "screen", "name": "PagedBook", "children": [
                { "name": "PagedWords", "Label": {} }, { "name": "PagedPicture", "Image": {} }, { "template": "button/round", "name": "PagedBack" }, { "template": "button/round", "name": "PagedOn" },
                { "name": "Pages", "IntermittentPanels": { "displayText": "PagedWords", "illustrationImage": "PagedPicture", "previousButton": "PagedBack", "nextButton": "PagedOn", "panelDetails": [ { "text": "one" }, { "text": "two" }, { "text": "three" } ] } }
              ]
            }
            """));
        // The first look comes before any click, so seven looks stand against six buttons.
        List<string> seen = [Look()];
        foreach (var button in new[] { "PagedOn", "PagedOn", "PagedOn", "PagedBack", "PagedBack", "PagedBack" })
        {
            // A button that can't be pressed is passed over, but the look is still taken. So the
            // third step on and the third step back repeat the page before them: "< three" and
            // "one >" stand twice.
            if (run.Get<Button>(button).isInteractive)
                run.Call($"{button}.Button.Click");
            seen.Add(Look());
        }

        Assert.Equal(["one >", "< two >", "< three", "< three", "< two >", "one >", "one >"], seen);

        // An arrow is written only for a button that can be pressed: "< two >" is a middle page,
        // "one >" the first and "< three" the last.
        string Look() => $"{(run.Get<Button>("PagedBack").isInteractive ? "< " : "")}{run.Get<Label>("PagedWords").text}{(run.Get<Button>("PagedOn").isInteractive ? " >" : "")}";
    }
}

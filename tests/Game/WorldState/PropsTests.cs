/*
 * Checks what people carry and what happens beside their spoken lines. The knight's parts are
 * switched by a call or by the count of a story task. The talks are played by skipping line after
 * line until the ActionRunner no longer blocks, while a counter shows whether the list attached to
 * a line has run.
 */
namespace Lumenwise.Tests.Game;

public sealed class PropsTests
{
    [Fact]
    public void What_a_list_has_given_goes_with_the_place_and_what_the_story_gives_stays()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Home" }"""), ("QEV_Basement", """{ "name": "Cellar" }"""));
        // Looks the part up afresh at each call, so the answer holds after a change of place too.
        // A missing part throws instead of counting as inactive.
        bool Has(string part) => run.Root.Find("Knight")!.Branch().Find(one => one.Name == part)!.IsActive;
        Assert.Equal((true, false), (Has("sock"), Has("cake")));

        run.Call("Knight.Props.Take", "cake");
        run.Advance(1);
        Assert.True(Has("cake"));

        run.Open("QEV_Basement");
        run.Advance(0.3);
        Assert.Equal((true, false), (Has("sock"), Has("cake")));

        // This task takes the sock away; the frames after it let the knight notice the new count.
        run.Play(new ActionCountTask { list = 2, task = 0 });
        run.Advance(0.3);
        Assert.False(Has("sock"));
    }

    [Fact]
    public void What_is_said_begins_beside_the_line()
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""{{Story.Counter}} { "template": "talk/chams-home", "id": 51, "Staging": { "lines": [ { "talk": "chams-home-0", "line": 2, "run": "Count" } ] } }"""));
        run.Do(run.Get<LinearDialogueSystem>("MsChams").SetCameraAndRunActionList);
        List<int> counts = [];
        for (var panel = run.Newest<SubtitlePanel>()!; ActionRunner.Instance.IsBlocked; run.Frame(0.02))
            if (panel.Current is not null)
            {
                counts.Add(run.Counted());
                run.Do(panel.Skip);
            }

        Assert.Equal([0, 0, 1, 1], counts);
    }

    [Theory]
    [InlineData("", 3, 0)]
    [InlineData(""" "hidden": true, """, 4, 1)]
    public void A_line_is_left_out_while_something_here_makes_it_wrong(string state, int lines, int counted)
    {
        using var run = Story.Start(("QEV_PlayerHome", $$"""{{Story.Counter}} { {{state}} "name": "Sun" }, { "template": "talk/chams-home", "id": 51, "Staging": { "lines": [ { "talk": "chams-home-0", "line": 3, "run": "Count", "unless": "Sun" } ] } }"""));
        run.Do(run.Get<LinearDialogueSystem>("MsChams").SetCameraAndRunActionList);
        var said = 0;
        for (var panel = run.Newest<SubtitlePanel>()!; ActionRunner.Instance.IsBlocked; run.Frame(0.02))
            if (panel.Current is not null)
            {
                said++;
                run.Do(panel.Skip);
            }

        Assert.Equal((lines, counted), (said, run.Counted()));
    }
}

/*
 * Plays the poll in which a child answers questions with flowers. An action list in the scene
 * opens it, the test clicks through the answers, and the game then moves on to the scene that the
 * list has named. The answers are read back from the event file of a cloud in a temporary folder.
 * Playing the list again must not open the poll a second time.
 */
using System.Text.Json.Nodes;

namespace Lumenwise.Tests.Game;

public sealed class PollTests : IDisposable
{
    /// <summary>
    /// Variable 21 gets the scene to go on to before the poll opens. The check then stops the list
    /// if the poll has been answered, and otherwise opens the menu.
    /// </summary>
    private const string Asker = """
        { "name": "ask", "ActionList": { "actions": [ { "ActionSetVariable": { "variable": 21, "value": "QEV_Basement" } },
          { "ActionCheckFeedbackStatus": { "yes": [ { "ActionStopList": {} } ], "no": [ { "ActionMenu": { "menu": "Poll" } } ] } } ] } }
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Each_answer_is_logged_with_its_question_and_the_child_goes_on_where_the_story_wants_it()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", Asker), ("QEV_Basement", ""));
        run.Do(() =>
        {
            GameCloud.LiveIn(Path.Combine(folder, "cloud"));
            Chronicle.IsOpen = true;
        });
        run.Call("ask.ActionList.Play");
        run.Advance(0.5);
        Assert.Equal(("Did you like it?", "Did you like it?"), (run.Get<Label>("PollQuestion").text, run.Variables.GetText(53)));

        foreach (var flower in new[] { "Satisfied", "ExtremelyDissatisfied", "Neutral", "Neutral" }) // the last one is told nothing more
        {
            run.Call($"{flower}.Button.Click");
            run.Advance(0.1);
            // Comes 0.1 seconds after an answer. If it counted, a "Satisfied" would stand in the
            // log for a question the child hasn't heard.
            run.Call("Satisfied.Button.Click"); // too quick: nobody has asked yet
            run.Advance(0.4);
        }

        Assert.True(run.Root.Find("PollThanks")!.IsActive);
        run.Call("PollGoOn.Button.Click");
        run.Until(() => run.Scenes.Current.Name == "QEV_Basement");
        // Events are written in the background, so the disk has to finish before the file is read.
        run.Disk.Finish();
        // Each line is an object with one property, whose value holds the event. Four rounds with
        // two clicks each must leave just three answers.
        Assert.Equal(["Satisfied, Fun : Did you like it?", "ExtremelyDissatisfied, Friends : Did you like the people here?", "Neutral, Return : Do you want to come back?"],
            from line in File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl"))
            let told = JsonNode.Parse(line)!.AsObject().Single().Value!
            where $"{told["activityName"]}" == "ImageBypassFeedback"
            select $"{told["currentState"]}, {told["eventDetails"]}");

        run.Open("QEV_PlayerHome");
        run.Call("ask.ActionList.Play");
        run.Advance(0.5);
        Assert.False(run.Root.Find("Poll")!.IsActive); // once is enough
    }
}

/*
 * Checks which words a tracked step of the story leaves in the event log. ActionTrackParameter is
 * played with a kind and a linked object, the game writes to a file in the data folder, and
 * ReadLog parses that file again. One test compares the words of chosen kinds, the other counts
 * the records of all kinds.
 */
using System.Text.Json.Nodes;
using Lumenwise.Game.WorldState.Actions;

namespace Lumenwise.Tests.Game;

public sealed class EventTrackerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(Events.EventBoiler, "Boiler", "Broiler", "Initialized")]
    [InlineData(Events.EventGenerator, "Boiler", "Broiler", "Clicked")]
    [InlineData(Events.EventTree, "ImageBypassBoiler", "Broiler", "Initialized")]
    [InlineData(Events.EventMapState, "ImageBypassMapState", "QEV_PlayerHome", "EnterMap")]
    [InlineData(Events.EventStorySpot, "Boiler", "Oven", "Active")]
    [InlineData(Events.EventCabinet, "Cabinet", "CurrentState", "Opened")]
    [InlineData(Events.EventDuru, "ImageBypassDuru", "Broiler", "Initialized")]
    public void A_step_of_the_story_is_logged_in_the_words_of_its_kind(Events kind, string name, string id, string state)
    {
        using var run = StartLogging();

        Track(run, kind);

        // Single also fails if one step was logged twice.
        var record = ReadLog(run).Single();
        Assert.Equal((name, id, state, "QEV_PlayerHome"), ($"{record["activityName"]}", $"{record["activityID"]}", $"{record["currentState"]}", $"{record["sceneName"]}"));
    }

    [Fact]
    public void All_kinds_but_those_that_others_log_can_be_logged()
    {
        using var run = StartLogging();

        foreach (var kind in Enum.GetValues<Events>())
            Track(run, kind);

        // Every kind is played once and nine of them write nothing, which leaves 89 records.
        Assert.Equal(98 - 9, ReadLog(run).Count); // a new profile is logged elsewhere, too
    }

    /// <summary>
    /// The object's name, its label and its activity differ on purpose: Broiler, Oven and Boiler
    /// show which of them a record was taken from.
    /// </summary>
    private Run StartLogging() => Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Broiler", "Hotspot": { "label": "Oven" }, "ActivityType": { "activityName": "Boiler" } }, { "name": "Post", "FirebaseManager": {} }"""));

    private List<JsonNode> ReadLog(Run run)
    {
        // The game gets a moment to write before the file is read.
        run.Advance(0.2);
        // Each line is an object with a single member; its key is dropped and the value is the
        // record.
        return [.. File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")).Select(line => JsonNode.Parse(line)!.AsObject().Single().Value!)];
    }

    private static void Track(Run run, Events kind) =>
        run.Play(new ActionTrackParameter { eventType = kind, linkedObject = run.Root.Find("Broiler") });
}

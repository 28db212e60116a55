/*
 * Checks what the game writes to its event log and in what form. Each test starts a story in a
 * temporary folder, usually through StartLogging, triggers something by an action or a direct
 * call, and lets ReadLog parse cloud/events.jsonl back into records. The tests cover the words
 * used for each kind of event, the order and JSON types of the members, and the cases in which
 * nothing may be logged. ReadLog returns the whole log since the start, so counts include what
 * earlier steps of the same test have written.
 */
using System.Text.Json.Nodes;

namespace Lumenwise.Tests.Game;

public sealed class EventTrackerTests : IDisposable
{
    /// <summary>
    /// xunit makes a new instance for each test case, so no two cases share a folder. The run is
    /// disposed at the end of the test method, before Dispose deletes the folder under it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Each row gives the expected activityName, activityID and currentState. The scene of
    /// StartLogging uses a different word for each source: "Boiler" is the activity's name,
    /// "Broiler" the object's and "Oven" the hotspot's label. So the row for EventStorySpot shows
    /// that its ID comes from the label, while EventBoiler takes it from the object.
    /// </summary>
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

        // Single also fails when a kind is logged twice.
        var record = ReadLog(run).Single();
        Assert.Equal((name, id, state, "QEV_PlayerHome"), ($"{record["activityName"]}", $"{record["activityID"]}", $"{record["currentState"]}", $"{record["sceneName"]}"));
    }

    [Fact]
    public void What_a_child_has_done_in_the_village_is_logged()
    {
        using var run = StartLogging();

        // No tracking action is played here: counting the activity must by itself write the
        // record.
        run.Play(new ActionIncrementActivityCount { objectToCheck = run.Root.Find("Broiler") });

        var record = ReadLog(run).Single();
        Assert.Equal(("Boiler", "Broiler", "ActivityCompleted"), ($"{record["activityName"]}", $"{record["activityID"]}", $"{record["currentState"]}"));
    }

    [Fact]
    public void All_kinds_but_those_that_others_log_can_be_logged()
    {
        using var run = StartLogging();

        foreach (var kind in Enum.GetValues<Events>())
            Track(run, kind);

        // One pass over the enum must leave 89 records. A new kind that writes a record of its own
        // changes this sum, and so does a kind that starts to write two.
        Assert.Equal(98 - 9, ReadLog(run).Count); // a new profile is logged elsewhere, too
    }

    [Fact]
    public void Whoever_takes_a_door_is_logged_where_he_was()
    {
        using var run = StartLogging();
        run.Do(() => run.Content.Template("travel")!.Get<ActionList>()!.Play(["QEV_PlayerHome", ""]));

        var record = ReadLog(run).Single();
        Assert.Equal(("ImageBypassMapState", "QEV_PlayerHome", "ExitMap"), ($"{record["activityName"]}", $"{record["activityID"]}", $"{record["currentState"]}"));
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_place_is_logged_unless_the_story_holds_the_knight_there(bool isHeld, int times)
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Arrival", "SceneEventTracker": {} }"""));
        // This has to be set before any time passes, since the place is logged during the second
        // that follows.
        run.Do(() => run.Story.IsInputSuppressed = isHeld);

        run.Advance(1);

        // Counted in the run's own log lines and not with ReadLog, which would throw if no event
        // file had been written.
        Assert.Equal(times, run.Log.Lines.Count(line => line.Contains("MapState")));
    }

    [Fact]
    public void Records_keep_their_form_and_wait_until_the_log_is_open()
    {
        using var run = StartLogging();
        run.Clock.UtcNow = new DateTime(2026, 12, 20, 13, 5, 9);
        // Both records are made while the log is closed. The missing file shows that they are held
        // back, and the reading after IsOpen is set shows that they were kept, in their order.
        Chronicle.IsOpen = false;
        run.Do(() => FirebaseManager.SetFirebaseData("CloudSync", "Id", "Synchronizing", "None", "None", EventTypes.Activity));
        run.Do(() => FirebaseManager.SetFirebaseMetricsData("Tale", "Id", "Analytics", MetricsCategories.ReadingComprehension));
        run.Advance(0.2);
        Assert.False(File.Exists(Path.Combine(folder, "cloud", "events.jsonl")));

        run.Do(() => Chronicle.IsOpen = true);
        var records = ReadLog(run);
        // The order of the members is part of the form, so this compares one string and not a set.
        // Members whose names begin with a dot are left out of the comparison.
        Assert.Equal(
            "deviceID profile energyLevel currentGrade perceivedLevel sceneName activityName activityID currentState spellsUsed greenwichMeridianTime platform "
            + "GMTDate GMTTime CurrentDate CurrentTime emailID delegateEmailID canSendEmail eventDetails eventType buildNumber utcCreatedUnix",
            string.Join(' ', records[0].AsObject().Select(member => member.Key).Where(name => name[0] != '.')));
        // ToJsonString keeps the quotes and so tells the number 60 of an activity from the text
        // "60" of a measurement. Interpolation, as used below, would make them look the same.
        Assert.Equal(("60", "\"60\""), (records[0]["energyLevel"]!.ToJsonString(), records[1]["energyLevel"]!.ToJsonString()));
        // The clock stands at 13:05:09, which has to appear in twelve-hour form with a leading
        // zero.
        Assert.Equal(("2026-12-20 01:05:09 PM", "Android"), ($"{records[0]["greenwichMeridianTime"]}", $"{records[0]["platform"]}"));
        Assert.Equal("ReadingComprehension", $"{records[1]["metricsType"]}");
        Assert.All(records, record => Assert.Equal($"\"{Edition.Number}\"", record["buildNumber"]!.ToJsonString()));

        // On this platform the call adds nothing: the count stays at the two records from before.
        Chronicle.Platform = "Linux";
        run.Do(() => FirebaseManager.SetFirebaseData("CloudSync", "Id", "Synchronized", "None", "None", EventTypes.Activity));
        Assert.Equal(2, ReadLog(run).Count);
    }

    [Fact]
    public void Each_measurement_is_sent_under_its_names()
    {
        using var run = StartLogging();
        Metrics.GlossaryUsage.wordsLookedUp = ["cat", "dog"];

        foreach (var category in Enum.GetValues<MetricsCategories>())
            run.Do(() => FirebaseManager.SetFirebaseMetricsData("Name", "Id", "Analytics", category));

        var records = ReadLog(run).ConvertAll(record => record.AsObject());
        // Indexing by the enum's value works because the loop above logs one record per category
        // in the order of the values. The two words are joined with nothing between them, hence
        // "catdog".
        Assert.Equal("catdog", $"{records[(int)MetricsCategories.GlossaryUsage]["wordsLookedUp"]}");
        // Measurements have an order of their own and spell "currentstate" in lower case, unlike
        // the "currentState" of activities. What comes before "spellsCollected" in the first
        // record is its common part.
        Assert.Equal(
            "GMTDate GMTTime CurrentDate CurrentTime greenwichMeridianTime activityName activityID currentstate deviceID platform emailID delegateEmailID profile "
            + "currentGrade perceivedLevel energyLevel sceneName canSendEmail eventType eventDetails buildNumber metricsType",
            string.Join(' ', records[0].Select(member => member.Key).TakeWhile(name => name != "spellsCollected")));
        // For each category, the members that follow metricsType, without those that begin with a
        // dot. ReadingComprehension has none, so its line ends after the colon and a space.
        Assert.Equal(
            [
                "AbstractWordsTrained: spellsCollected dateAndTimeCollected",
                "NumberOfWordsExposedTo: wordsExposedCount dateCollected",
                "GlossaryUsage: wordsLookedUp numberOfWordsLookedUp dateAndTimeCollected",
                "TimeSpentInTheGame: timeSpentInTheDay dateCollected",
                "HintButtonUsage: rateOfButtonUsage numberOfTimesHintButtonClicked dateCollected",
                "TextToSpeechButtonUsage: rateOfButtonUsage numberOfTimesTextToSpeechButtonClicked dateCollected",
                "WordSkillsPraticeSessions: numberOfFlipperLocksCompleted numberOfDyslexicLocksCompleted numberOfClickerLocksCompleted dateCollected",
                "AbstractWordsUsageTest: speedOfResponse numberOfRepeats rateOfAccuracy mastery",
                "ReadingComprehension: ",
                "ReadingComprehensionV2: screenId screenNumber numberOfQuestionScreens isAnswerCorrect wizardsTaleMastery dateCollected",
                "SpellRecognition: testSiteId screenNumber totalSpellScore spellRecognizied accuracyOfResponse spellRecognitionMastery dateCollected",
            ],
            records.Select(record => $"{record["metricsType"]}: {string.Join(' ', record.Select(member => member.Key).SkipWhile(name => name != "metricsType").Skip(1).Where(name => name[0] != '.'))}"));
    }

    [Fact]
    public void The_device_is_described_without_its_owner_s_name_for_it()
    {
        using var run = StartLogging();
        run.Do(FirebaseManager.SetDeviceSpecificationData);

        var records = ReadLog(run);
        Assert.Equal(["DeviceModel", "Processor", "RAM", "OperatingSystem"], records.Select(record => $"{record["activityID"]}"));
        // The pattern wants a whole number of megabytes that doesn't begin with 0, so an unknown
        // size reported as "0 MB" fails.
        Assert.Matches("^[1-9][0-9]* MB$", $"{records[2]["eventDetails"]}");
        Assert.DoesNotContain(records, record => $"{record["eventDetails"]}" == Environment.MachineName);
        // The disk has to finish before device.txt is read; its first line must be the deviceID
        // that stands on the records.
        run.Disk.Finish();
        Assert.Equal(File.ReadLines(Path.Combine(folder, "device.txt")).First(), $"{records[0]["deviceID"]}");
    }

    /// <summary>
    /// The text is a list of scene objects without brackets around it. Broiler is what Track and
    /// the activity count point at; Post carries the FirebaseManager.
    /// </summary>
    private Run StartLogging() => Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Broiler", "Hotspot": { "label": "Oven" }, "ActivityType": { "activityName": "Boiler" } }, { "name": "Post", "FirebaseManager": {} }"""));

    /// <summary>
    /// Lets 0.2 seconds pass so that pending records reach the file. Each line is an object with
    /// exactly one member, whose value is the record; Single throws on any other shape.
    /// </summary>
    private List<JsonNode> ReadLog(Run run)
    {
        run.Advance(0.2);
        return [.. File.ReadLines(Path.Combine(folder, "cloud", "events.jsonl")).Select(line => JsonNode.Parse(line)!.AsObject().Single().Value!)];
    }

    /// <summary>
    /// Plays the action as a scene would, always linked to Broiler, so that differences between
    /// records come from the kind alone.
    /// </summary>
    private static void Track(Run run, Events kind) =>
        run.Play(new ActionTrackParameter { eventType = kind, linkedObject = run.Root.Find("Broiler") });
}

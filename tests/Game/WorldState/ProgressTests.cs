/*
 * Saves a game in one run and loads it in another, to see which progress survives and where it
 * lands when goals, tasks and news have changed in between. The two runs share a folder on disk,
 * and the first is disposed before the second starts, so what the second knows has to come from
 * the save. Several tests edit the static lists of AnnouncementManager after the start and before
 * the load, which is how they play a different version of the game.
 */
using System.Text.Json;

namespace Lumenwise.Tests.Game;

public sealed class ProgressTests : IDisposable
{
    /// <summary>
    /// The lever's first interaction runs the list "Count", so run.Counted shows how often the
    /// message reached it.
    /// </summary>
    private const string Lever = """{ "name": "Lever", "id": 81, "RememberHotspot": {}, "Hotspot": { "label": "Lever" }, "ObjectBroadcaster": {}, "ObjectBroadcastMessages": { "interaction1": "Count" } }""";

    /// <summary>
    /// Playing "call" sends a message from home to the lever in the basement: switch the hotspot
    /// off, then run interaction 1.
    /// </summary>
    private const string Bell = """
        { "name": "Bell", "ObjectBroadcaster": {} },
        { "name": "call", "ActionList": { "actions": [ { "ActionSendMessage": { "target": "Bell", "kind": "Broadcast", "text": "QEV_Basement/nLever/nFalse/nRunInteraction1" } } ] } }
        """;

    /// <summary>
    /// xUnit makes a new instance for each test case, so each has its own folder and finds no saves
    /// of another.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Goal_tasks_messages_and_warmth_come_back_with_a_loaded_game()
    {
        using (var run = Start())
        {
            run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 4));
            run.Call("Announcements.AnnouncementManager.UpdateTaskList", 0);
            run.Play(new ActionDisplayMap { displayMapIndex = AnnouncementManager.Instance.mapInfo.Count - 1 });
            // The basement is not open, so this message is still waiting when the game is saved
            // and has to travel with it.
            run.Call("call.ActionList.Play");
            run.Call("Announcements.AnnouncementManager.CallOnBroiler");
            run.Advance(500);
            run.Save(2);
        }

        using (var run = Start())
        {
            // The map is hidden again in a fresh run; that it shows after the load is therefore
            // the work of the save.
            Assert.True(AnnouncementManager.Instance.mapInfo[^1].hideMap);
            run.Load(2);
            // A loaded goal returns only after about a second, so the goal cannot be checked
            // sooner.
            run.Advance(1.1);

            Assert.Equal((AnnouncementManager.Goals[4].goal, 4), (AnnouncementManager.CurrentGoal, run.Variables.GetInt(12)));
            Assert.Equal(1, AnnouncementManager.TaskListDataInfoList[0].taskDataInfo[0].currentTaskCount);
            Assert.False(AnnouncementManager.Instance.mapInfo[^1].hideMap);

            // On the first visit the waiting message is delivered. On the second the lever must
            // still be off, and the count still 1, or the message would have been delivered twice.
            for (var visit = 0; visit < 2; visit++)
            {
                run.Open("QEV_Basement");
                run.Advance(0.2);
                Assert.Equal((false, 1), (run.Get<Hotspot>("Lever").Enabled, run.Counted()));
                run.Open("QEV_PlayerHome");
            }

            // With the 1.1 and twice 0.2 seconds above, about 591.5 seconds have passed since the
            // load and it is still warm; at about 601.5 it is not.
            run.Advance(590);
            Assert.True(AnnouncementManager.HeatMeterOn);
            run.Advance(10);
            Assert.False(AnnouncementManager.HeatMeterOn);
        }
    }

    [Fact]
    public void After_an_update_tasks_and_news_are_known_by_their_names()
    {
        using (var run = Start())
        {
            run.Call("Announcements.AnnouncementManager.UpdateTaskList", 2);
            // Makes the saved list match the news before entry 3 is marked in it.
            run.Do(() => AnnouncementManager.Instance.SetNotificationSaveDataInfo());
            AnnouncementManager.NotificationSaveData[3].displayNotification = true;
            run.Save(2);
        }

        using (var run = Start())
        {
            var (tasks, news) = (AnnouncementManager.TaskListInfo[0].taskInfo, AnnouncementManager.NotificationData);
            tasks.RemoveAt(0);
            tasks.Add(new TaskInfo { name = "Something new" });
            news.Insert(0, new NotificationData { notificationText = "Something new", displayNotification = true });
            run.Load(2);

            // The task done was at index 2. With the first one removed its name is found at index
            // 1, and the count follows the name.
            Assert.Equal([0, 1, 0, 0], AnnouncementManager.TaskListDataInfoList[0].taskDataInfo.Select(task => task.currentTaskCount));
            // Entry 3 moved to 4 behind the inserted news. Entry 0 is shown because its own data
            // say so and the save knows nothing of it.
            Assert.Equal([0, 4], AnnouncementManager.NotificationSaveData.Index().Where(one => one.Item.displayNotification).Select(one => one.Index));
        }
    }

    [Fact]
    public void A_task_whose_words_were_corrected_stays_done()
    {
        using (var run = Start())
        {
            run.Call("Announcements.AnnouncementManager.UpdateTaskList", 2);
            run.Save(2);
        }

        using (var run = Start())
        {
            var tasks = AnnouncementManager.TaskListInfo[0].taskInfo;
            tasks[2] = new TaskInfo { name = "Make some tea" };
            run.Load(2);

            // The saved name is no longer in the list, so the count has to land by position, at
            // index 2.
            Assert.Equal([0, 0, 1, 0], AnnouncementManager.TaskListDataInfoList[0].taskDataInfo.Select(task => task.currentTaskCount));
        }
    }

    /// <summary>One device is newer than the other, and the child goes to and fro.</summary>
    [Fact]
    public void What_only_a_newer_version_has_is_still_done_when_the_child_comes_back_to_it()
    {
        var file = Path.Combine(folder, "Lumenwise_2_0.savj");
        using (var run = StartNewer())
        {
            run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 5));
            AnnouncementManager.Instance.SetTaskCount(0, 0, 1);
            // The last list is the one for QEV_Moon, which the older game does not have at all.
            AnnouncementManager.Instance.SetTaskCount(AnnouncementManager.TaskListInfo.Count - 1, 0, 1);
            AnnouncementManager.NotificationSaveData[0].displayNotification = true;
            ActivityManager.SceneData[^1].makeTea = 2;
            // Counters for which SceneData has no field are kept in "unknown" by name, so they can
            // be written out again.
            ActivityManager.SceneData[0].unknown = new() { ["dance"] = JsonSerializer.SerializeToElement(3) };
            run.Save(2);
        }

        // The maps are JSON inside a JSON string, hence the escaped quotes. The entry is put in
        // without a comma, so the text stays valid only while the saved list is empty.
        const string maps = "MapsData\":\"{\\\"Items\\\":[";
        File.WriteAllText(file, File.ReadAllText(file).Replace(maps, maps + "\\\"QEV_Moon\\\"", StringComparison.Ordinal));
        using (var run = Start())
        {
            run.Load(2);
            run.Advance(1.1);
            // Goal 5 of the newer game is goal 4 here, since the newer one has "Dream" in front.
            // Saving now must also keep what this game cannot show.
            Assert.Equal((4, 4), (run.Story.CurrentGoal, AnnouncementManager.CurrentGoalIndex));
            run.Save(2);
        }

        // The search starts at the maps, because QEV_Moon may also stand in the saved tasks or
        // scenes and would then prove nothing.
        Assert.Contains("QEV_Moon", File.ReadAllText(file)[File.ReadAllText(file).IndexOf(maps, StringComparison.Ordinal)..]);
        using (var run = StartNewer())
        {
            run.Load(2);
            run.Advance(1.1);
            Assert.Equal((5, 5), (run.Story.CurrentGoal, AnnouncementManager.CurrentGoalIndex));
            Assert.Equal([1, 0, 0, 0, 0], AnnouncementManager.TaskListDataInfoList[0].taskDataInfo.Select(task => task.currentTaskCount));
            Assert.Equal(1, AnnouncementManager.TaskListDataInfoList[^1].taskDataInfo[0].currentTaskCount);
            Assert.True(AnnouncementManager.NotificationSaveData[0].displayNotification);
            Assert.Equal(2, ActivityManager.SceneData[^1][ActivityNames.MakeTea]);
            Assert.Equal(3, ActivityManager.SceneData[0].unknown?["dance"].GetInt32());
        }

        // Start has to come first, as it sets up the lists edited here. The two Set calls come
        // after the edits, so that the lists of progress get entries for the new tasks and news.
        Run StartNewer()
        {
            var run = Start();
            AnnouncementManager.Goals.Insert(0, new GoalsData { goal = "Dream" });
            AnnouncementManager.TaskListInfo[0].taskInfo.Insert(0, new TaskInfo { name = "Dance" });
            AnnouncementManager.TaskListInfo.Add(new TaskListInfo { name = "Moon", sceneName = "QEV_Moon", taskInfo = [new TaskInfo { name = "Land" }] });
            AnnouncementManager.NotificationData.Insert(0, new NotificationData { notificationText = "We fly to the moon" });
            AnnouncementManager.Instance.SetTaskListDataInfo();
            AnnouncementManager.Instance.SetNotificationSaveDataInfo();
            ActivityManager.SceneData.Add(new SceneData { sceneName = "QEV_Moon" });
            return run;
        }
    }

    /// <summary>
    /// The bell is at home and the lever in the basement, so its message has to cross from one
    /// place to the other.
    /// </summary>
    private Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", Bell), ("QEV_Basement", Story.Counter + Lever));
}

/*
 * Plays through what can happen to saved games: children change, slots are saved and loaded, the
 * device is wiped, older files are taken over. Each test has its own temporary folder, which
 * Dispose deletes, and a second Start in the same test finds what the first one wrote. Learn makes
 * progress that brings an autosave in slot 0, while run.Save and run.Load name a slot. Much of
 * what is checked is static state, so it shows the child or game that was chosen last.
 */
using Lumenwise.Engine.Storage.Binary;

namespace Lumenwise.Tests.Game;

public sealed class SlotTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void One_child_s_progress_never_shows_in_another_s()
    {
        using var run = Start();
        // Create gives the new child's number, and Switch makes it the current one. Ann is the
        // first and has 0, which is why Switch(0) below brings her back.
        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ann")));
        run.Do(() => RuntimeInventory.Instance.Add(1));
        run.Do(() => Metrics.Instance.InitMetricsInfo());
        run.Call("Kettle.ActivityReadiness.ActivityComplete");
        run.Variables.Set(0, 11);
        run.Do(() => (AnnouncementManager.HeatMeterOn, AnnouncementManager.PowerMeterOn, GlobalBroadcaster.IsDuvuzActivated) = (true, true, true));
        Learn(run, Spells.The, goal: 3);

        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ben")));
        Assert.Empty(ActivityManager.CompletedSpells);
        Assert.Equal((false, "Ben"), (AnnouncementManager.GoalAvailable, run.Variables.GetText(20)));
        run.Advance(0.1);
        Assert.Equal((false, false, false), (AnnouncementManager.HeatMeterOn, AnnouncementManager.PowerMeterOn, GlobalBroadcaster.IsDuvuzActivated));
        // Ann left variable 0 at 11 and has one of item 1. Ben must start with 60 and none.
        Assert.Equal((60, 0, 0), (run.Variables.GetInt(0), RuntimeInventory.Instance.Count(1), Metrics.MetricInfo.Count));
        Assert.Equal(ActivityState.Ready, run.Get<ActivityReadiness>("Kettle").CurrentActivityState);
        Assert.All(FirestoreManager.FirestoreDataStateChangeList.Skip((int)FirestoreData.PlayerHomeData).Take(30), Assert.False);
        Learn(run, Spells.A, goal: 5);

        run.Do(() => Profiles.Instance.Switch(0));
        Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
        Assert.Equal(3, AnnouncementManager.CurrentGoalIndex);
        // Learn counts two activities, the spell and the tea. If Ben's two were added, this would
        // be 4.
        Assert.Equal(2, ActivityManager.SceneData[0].totalActivityCount);

        // Loading twice shows that counts are replaced: if a load added them, the total of 2 would
        // grow.
        run.Load(0);
        run.Load(0);
        Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
        Assert.Equal(2, ActivityManager.SceneData[0].totalActivityCount);
        Assert.Equal((11, 1, ActivityState.NotReady), (run.Variables.GetInt(0), RuntimeInventory.Instance.Count(1), run.Get<ActivityReadiness>("Kettle").CurrentActivityState));
    }

    [Fact]
    public void Whatever_changes_in_a_slot_goes_to_the_cloud()
    {
        using var run = Start();
        Learn(run, Spells.The, goal: 1);
        // Slot 2 keeps the game with The alone. The next word goes to the autosave, so the two
        // differ when slot 2 is loaded below.
        run.Save(2);
        Learn(run, Spells.A, goal: 2);
        Send();

        run.Do(() => GlobalBroadcaster.SegregateMessages("QEV_Basement", new BroadCastDetails { objectName = "Broiler", message = "Cool" }));
        run.Save(0);
        Assert.Contains(FirestoreData.BasementData, Changed());
        Send();

        run.Load(2); // its words are fewer, and it is the autosave now
        Assert.Contains(FirestoreData.SpellsData, Changed());
        Send();
        run.Save(0);
        Assert.Equal([0, 2], SaveFileManager.UnsentSlots);
        Assert.Equal([1], SaveFileManager.ChangedDataSceneIndexList);

        // Nothing is done between sending and saving, yet a save marks three kinds. The others
        // must stay clear, or a save without progress would send them, too.
        Send();
        run.Save(0);
        Assert.Equal([FirestoreData.MainData, FirestoreData.PlayerData, FirestoreData.LevelData], Changed());

        // The number of a kind is its index in the list of flags. The result is a finished list,
        // so Send can clear flags while it goes through it.
        List<FirestoreData> Changed() => [.. Enum.GetValues<FirestoreData>().Where(kind => FirestoreManager.FirestoreDataStateChangeList[(int)kind])];
        void Send() => Changed().ForEach(kind => run.Do(() => FirestoreManager.SetFirestoreDataState(kind, false)));
    }

    [Fact]
    public void The_first_save_is_the_first_that_anybody_hears_of()
    {
        using var run = Start();
        // A second passes in a new game. This must mark nothing as changed, and the save below
        // must still count as number 1.
        run.Advance(1);
        Assert.Empty(SaveFileManager.UnsentSlots);
        Assert.Empty(SaveFileManager.ChangedDataSceneIndexList);
        Assert.All(FirestoreManager.FirestoreDataStateChangeList, Assert.False);

        run.Save(0);
        Assert.Contains("\"saves\":1", SaveSystem.Instance.ProgressIn(0)!["GamePast"]);
    }

    [Fact]
    public void A_wiped_device_has_never_seen_a_player()
    {
        // This run has to be closed before the second Start, which reads the folder as a new
        // launch does.
        using (var run = Start())
        {
            run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ann")));
            run.Do(() => run.Cloud.Secrets.Store("ann", "apple12"));
            Learn(run, Spells.The, goal: 1);
            run.Save(3);
            // None of these ends in .savj: there are settings, a picture in a folder below and a
            // game laid apart. Wiping by that ending alone would leave them.
            string[] others = ["Ann_settings.dat", "Ann_settings.before", "screenshot/Level_7.png", "Lumenwise_0_0.savj-1.apart"];
            Directory.CreateDirectory(Path.Combine(folder, "screenshot"));
            Array.ForEach(others, file => File.WriteAllText(Path.Combine(folder, file), "Ann's"));

            run.Do(PersistentEngineManager.ResetAndDeleteAllData);
            Assert.DoesNotContain(others, file => File.Exists(Path.Combine(folder, file)));
            Assert.Equal((0, null), (run.Preferences.KeysFrom("").Count, run.Cloud.Secrets.Read("ann")));
            Assert.Empty(Directory.GetFiles(folder, "*.savj"));
            Assert.Empty(ActivityManager.CompletedSpells);
            // The game runs on for two seconds, so if anything wrote Ann's state again after the
            // wipe, the next start would show it.
            run.Advance(2);
        }

        using (var run = Start())
            Assert.Equal((0, false, 0), (SaveSystem.Instance.Slots.Count, AnnouncementManager.GoalAvailable, Profiles.Instance.All.Count));
    }

    [Fact]
    public void The_autosave_before_the_last_one_is_kept_with_its_progress()
    {
        using var run = Start();
        // With this preference set, the autosave that gives way is kept in slot 1.
        run.Preferences.Set("_0_IsAnyProfileDataExist", 1);
        run.Clock.UtcNow = new DateTime(2026, 12, 20, 6, 35, 21, DateTimeKind.Utc);
        Learn(run, Spells.The, goal: 1);
        Learn(run, Spells.A, goal: 2);

        // Slot 0 now holds The and A, and slot 1 the game with The alone.
        Assert.Equal([(0, "Autosave"), (1, "PlayerHome")], SaveSystem.Instance.Slots.Select(slot => (slot.slot, slot.label.Split(' ')[0])));
        Assert.EndsWith("(12/20/2026 06:35:21 AM)", SaveSystem.Instance.Slots[0].label);

        // A child's finger was here by mistake, twice. He plays on, and still finds the game that he has left.
        for (var time = 0; time < 2; time++)
        {
            run.Load(1);
            Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
        }

        // Each of these saves moves the autosave before it to slot 1, which ends up with The and
        // I. The game with The and A, left by the first load, must therefore lie in a place of its
        // own, slot 2.
        Learn(run, Spells.I, goal: 3);
        Learn(run, Spells.Of, goal: 4);
        Assert.Equal([0, 1, 2], SaveSystem.Instance.Slots.Select(slot => slot.slot));
        run.Load(2);
        Assert.Equal([Spells.The, Spells.A], ActivityManager.CompletedSpells);
    }

    /// <summary>The one before it takes its place among the saved games, and the next save doesn't push that out.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(3L << 30)]
    public void Whoever_chooses_a_saved_game_keeps_the_other_one_though_its_last_save_is_damaged(long length)
    {
        using (var run = Start())
        {
            // Slot 2 is saved before any word is learned. If it holds The at the end, the game
            // that was left has been put there.
            run.Save(2);
            Learn(run, Spells.The, goal: 1);
            Learn(run, Spells.A, goal: 2);
        }

        // At 100 bytes the file is cut short. 3L << 30 makes it 3221225472 bytes long, more than
        // an int can count (2147483647), so it can't be read into one byte array.
        using (var file = File.OpenWrite(Directory.GetFiles(folder, "Lumenwise_0_*.savj").Single()))
            file.SetLength(length);

        using var again = Start();
        again.Load(2);
        Learn(again, Spells.I, goal: 3);
        Learn(again, Spells.Of, goal: 4);
        again.Load(2);
        Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
    }

    [Fact]
    public void Where_all_places_are_taken_a_game_from_another_device_gives_way()
    {
        using var run = Start();
        run.Preferences.Set("_0_IsAnyProfileDataExist", 1);
        // Slots 2 to 9 are the eight places for saved games; 0 and 1 are for the autosave and the
        // one before it.
        for (var slot = 2; slot < 10; slot++)
            run.Save(slot);
        // The file is edited by hand next, so its writing has to be finished.
        run.Disk.Finish();
        var file = Directory.GetFiles(folder, "Lumenwise_5_*.savj").Single();
        // Marks the game in slot 5 as one from another device. The backslash is part of the text
        // searched for, as this JSON lies as a string inside other JSON. If the text isn't found,
        // Replace changes nothing and the mark isn't set.
        File.WriteAllText(file, File.ReadAllText(file).Replace("""hasComeAlong\":false""", """hasComeAlong\":true"""));
        Learn(run, Spells.The, goal: 1);
        Learn(run, Spells.A, goal: 2);

        run.Load(1); // a finger's mistake, as above
        Learn(run, Spells.I, goal: 3);
        Learn(run, Spells.Of, goal: 4);
        run.Load(5);
        Assert.Equal([Spells.The, Spells.A], ActivityManager.CompletedSpells);
    }

    [Fact]
    public void Games_of_older_versions_are_taken_over_once()
    {
        // Object 81 is the Kettle of Start, so this record must make it NotReady once the game is
        // loaded.
        var readiness = new ActivityReadinessData { objectID = 81, currentActivityState = ActivityState.NotReady, activatebasedOfReadiness = true, timeToReset = "12/20/2026 10:15:30" };
        var level = new SingleLevelData { sceneNumber = 1, records = [new ScriptData { objectID = 81, data = Text(readiness) }] };
        var variables = Enumerable.Repeat<string?>(null, 70).ToList();
        (variables[22], variables[23]) = ("true", $"{(int)HandableType.Lunch}"); // what the knight held was in no bag then
        // One Lunch lies in the bag and another is held through variables 22 and 23, so the loaded
        // game must count 1 + 1 = 2.
        var save = new SaveData { mainData = { scene = "QEV_PlayerHome", variables = variables, items = [new ItemCount { id = (int)HandableType.Lunch, count = 1 }], sceneCount = 1 }, playerData = [new PlayerData { x = 2 }] };
        // An older file is the word Binary, the save in Base64, two bars and the levels in Base64.
        // The one for slot 3 can't be decoded and must not appear among the slots.
        File.WriteAllText(Path.Combine(folder, "Lumenwise_2_0.save"), $"Binary{Text(save)}||{Text(new List<SingleLevelData> { level })}");
        File.WriteAllText(Path.Combine(folder, "Lumenwise_3_0.save"), "Binary%%||torn");
        using (var older = Start())
            older.Preferences.Set("AC_Lumenwise_0", $"Binary{Text(new OptionsData { label = "Ann", musicVolume = 0.5f })}");

        // At first there is no room for it.
        File.CreateSymbolicLink(Path.Combine(folder, "Lumenwise_2_0.new"), "/dev/full");
        // Writing to /dev/full fails as on a full disk. What this start can't write, the next one
        // has to take over all the same.
        Start().Dispose();

        using var run = Start();
        Assert.Equal(["saveSlot_2"], SaveFileManager.Instance.GetCurrentProfileSaveSlots());
        Assert.Equal(("Ann", 0.5f), (Profiles.Instance.Options.label, run.Sound.MusicVolume));
        Assert.True(FirestoreManager.FirestoreDataStateChangeList[(int)FirestoreData.ProfileInfo]); // an account gets all of it
        run.Load(2);
        var kettle = run.Get<ActivityReadiness>("Kettle");
        Assert.Equal((2, ActivityState.NotReady), (Player.Instance.Object.WorldPosition.X, kettle.CurrentActivityState));
        Assert.Equal(((int)HandableType.Lunch, 2), (RuntimeInventory.Instance.Selected, RuntimeInventory.Instance.Count((int)HandableType.Lunch)));

        // They stay as they are. Whoever begins after everything was wiped doesn't get them.
        run.Do(() =>
        {
            PersistentEngineManager.ResetAndDeleteAllData();
            Profiles.Instance.Create("Ben");
            SaveFileManager.Instance.ChangeSaveFilesFormat();
        });
        Assert.Empty(SaveFileManager.Instance.GetCurrentProfileSaveSlots());

        static string Text(object record) => Convert.ToBase64String(BinaryRecords.Write(record));
    }

    [Fact]
    public void A_saved_game_shows_the_place_where_it_goes_on_and_says_its_name()
    {
        using var run = Start();
        run.Save(0);
        run.Do(run.Root.Find("Slots")!.Get<Panel>()!.Open);
        run.Advance(0.2);
        var row = run.Root.Find("SlotRow")!;
        var home = AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == "QEV_PlayerHome")!;
        // Picture and name come from the map's entry for this scene: the row shows the one, and
        // its ear button reads out the other.
        Assert.Equal((home.mapImage, home.mapName), (row.Get<Sign>()!.art, row.Find("SlotRowEar")!.Get<TextToSpeechButton>()!.text));
    }

    /// <summary>
    /// Opens the same folder again at each call. The Kettle's id is fixed, as a record finds its
    /// object by it.
    /// </summary>
    private Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", """{ "name": "Kettle", "id": 81, "Hotspot": { "label": "Tea" }, "ActivityReadiness": { "activateBasedOfReadinessOnly": true }, "RememberActivityReadiness": {} }"""));

    /// <summary>A word is learned, and the next goal announced: that saves the game.</summary>
    private static void Learn(Run run, Spells spell, int goal)
    {
        // All of this happens before any time passes, so the save that the announcement brings
        // holds the word and both counts.
        run.Do(() =>
        {
            ActivityManager.AddSpellToList(spell);
            ActivityManager.IncrementActivityCount(ActivityNames.Spell);
            ActivityManager.IncrementActivityCount(ActivityNames.MakeTea);
            AnnouncementManager.AnnounceGoalAvailable(true, goal);
        });
        // Time must pass for the save to begin; then its writing is waited for, so that callers
        // may touch the files at once.
        run.Advance(0.2);
        run.Disk.Finish();
        run.Advance(0.1);
    }
}

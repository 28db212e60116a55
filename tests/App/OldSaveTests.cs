using Lumenwise.Adventure.Saves;
using Lumenwise.Game;
using Lumenwise.Game.Playing;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

public sealed class OldSaveTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public OldSaveTests() => TakeFiles("");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>The files in "old-save" were written when a save was still two files. They are never written anew.</summary>
    [Fact]
    public void A_game_of_an_older_version_goes_on_where_it_was()
    {
        for (var start = 0; start < 3; start++)
        {
            using var run = Start();
            run.Advance(start == 0 ? 0.5 : 2); // a quick child doesn't wait until old saves have found their new form
            run.PlayFromTitle();
            run.Advance(2);

            Assert.Equal("QEV_PlayerHome", run.Scenes.Current.Name);
            Assert.Equal((60, 5, 5), (run.Story.Energy, run.Story.CurrentGoal, AnnouncementManager.CurrentGoalIndex));
            Assert.Equal([Spells.The, Spells.A], ActivityManager.CompletedSpells);
            Assert.Equal([3, 1, 1], AnnouncementManager.TaskListDataInfoList[1].taskDataInfo.Select(task => task.currentTaskCount));
            Assert.Equal(4, ActivityManager.TotalActivityCountInCurrentScene);

            run.Do(SaveSystem.SaveAutoSave);
            run.Advance(1.1);
            run.Disk.Finish();
            Assert.Contains("GoalData", File.ReadAllText(Path.Combine(folder, "Lumenwise_0_0.savj")));
        }

        Assert.DoesNotContain("GoalData", File.ReadAllText(Path.Combine(folder, "preferences.json")));
    }

    [Fact]
    public void Its_backup_has_all_of_it_too()
    {
        using var run = Start();
        run.PlayFromTitle();
        run.Preferences.Set($"{run.Story.ProfileName}_0_IsAnyProfileDataExist", 1);
        run.Advance(0.6);
        run.Do(() =>
        {
            ActivityManager.AddSpellToList(Spells.In);
            AnnouncementManager.AnnounceGoalAvailable(true, 6);
        });
        run.Advance(0.1);

        run.Do(() => Assert.True(SaveSystem.Instance.TryLoad(1)));
        run.Advance(0.1);
        Assert.Equal([Spells.The, Spells.A], ActivityManager.CompletedSpells);
        Assert.Equal((5, 5), (run.Story.CurrentGoal, AnnouncementManager.CurrentGoalIndex));
    }

    /// <summary>"goal-14" was written by version 2: most things have been touched, and remember it. If nothing leads on, something that saves know has another name or number. It is never written anew.</summary>
    [Fact]
    public void Who_has_come_far_with_it_finds_the_way_on()
    {
        TakeFiles("goal-14");
        using var run = Start();
        run.PlayFromTitle();
        run.Advance(2);
        Assert.Equal(14, run.Story.CurrentGoal);

        run.Play(new Child(run).Follow(16));
    }

    private void TakeFiles(string game)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "../tests/App/old-save", game)))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
    }

    private Run Start()
    {
        var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        run.Open("QEV_Existence");
        return run;
    }
}

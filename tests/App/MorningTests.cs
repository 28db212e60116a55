/*
 * Saves a game while the knight lies in bed, leaves for another scene, loads the save, and watches
 * the first 30 frames for a second knight.
 */
using Lumenwise.Adventure.Saves;
using Lumenwise.Game;

namespace Lumenwise.Tests.App;

public sealed class MorningTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Whoever_loads_a_game_that_was_saved_in_bed_sees_one_knight()
    {
        using var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        run.Open("QEV_Existence");
        run.Advance(0.5);
        run.Do(() => run.Story.IsGameInProgress = true);
        run.Open("QEV_PlayerHome");
        run.Advance(1);
        // The save is worth testing only if the sleeper is shown and the knight hidden at this
        // moment.
        Assert.Equal((true, false), (run.Root.Find("Asleep")!.IsActive, run.Root.Find("Knight")!.IsActive));

        run.Do(SaveSystem.SaveAutoSave);
        run.Advance(0.5);
        run.Open("QEV_Existence");
        run.Advance(0.5);
        run.Do(() => Assert.True(SaveSystem.Instance.TryLoad(0)));
        for (var frame = 0; frame < 30; frame++)
        {
            run.Frame(0.02);
            // Checked after every frame, since a knight seen for just one would be missed later.
            // The frame number is on both sides so that a failure names it.
            Assert.Equal((frame, "QEV_PlayerHome", false), (frame, run.Scenes.Current.Name, run.Root.Find("Knight")!.IsActive));
        }
    }
}

/*
 * Uploads saved games to the family's cloud folder, with isNonCloudUser first false and then true,
 * and checks which file names lie there until deleting by mail address leaves none.
 */
namespace Lumenwise.Tests.Game;

public sealed class SavedFileTests : IDisposable
{
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    [Fact]
    public async Task Saved_games_can_lie_in_the_cloud_as_files_until_the_account_goes()
    {
        using var run = family.Start("tablet");
        run.Join("Ann");
        run.Learn(Spells.The);
        run.SignUp(family);
        run.Join("Ben");
        run.Learn(Spells.A);

        await Do(run, () => FirebaseStorageManager.UploadSaveFile(isNewUser: false, isNonCloudUser: false));
        Assert.Equal(["Lumenwise_0_1.savj"], Names());
        await Do(run, () => FirebaseStorageManager.UploadSaveFile(isNewUser: false, isNonCloudUser: true));
        Assert.Equal(["Lumenwise_0_0.savj", "Lumenwise_0_1.savj"], Names());

        await Do(run, () => FirebaseStorageManager.DeleteSaveFiles(Household.Mail));
        Assert.Empty(Names());
        Assert.Equal("", run.Known());

        IEnumerable<string?> Names() => family.Files("cloud/files").Select(Path.GetFileName).Where(name => !name!.Contains("_1_")).Order();
    }

    /// <summary>
    /// The work begins inside run.Do, and the run goes on until its task is done. The await then
    /// has nothing left to wait for, but brings out an exception that the work has thrown.
    /// </summary>
    private static async Task Do(Run run, Func<Task> work)
    {
        Task task = Task.CompletedTask;
        run.Do(() => task = work());
        run.Until(() => task.IsCompleted);
        await task;
    }
}

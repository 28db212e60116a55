using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

/// <summary>Keeps whole saved games as files in the cloud, a folder for each account. The game doesn't need them: it travels as documents.</summary>
public sealed class FirebaseStorageManager : Component
{
    private const string ROOT_PATH = "save-data/";
    private const string DOT_SAVJ_FILE_FORMAT = ".savj";
    private const string DOT_SAVE_FILE_FORMAT = ".save";

    private static Run Game => Run.Current;

    /// <summary>Sends the saved games of the child who plays, or of all. What failed stands in the log.</summary>
    public static async Task UploadSaveFile(bool isNewUser, bool isNonCloudUser)
    {
        var (run, files) = (Game, GetSaveFilesName());
        run.Log.Write($"SaveFilesInfoList - {files.Count}");
        var isWhole = true;
        foreach (var name in files.Where(name => isNonCloudUser || ProfileOf(name) == Profiles.Instance.Active))
        {
            run.Log.Write($"Uploading {name}...");
            var path = Path.Combine(run.DataFolder, name);
            try
            {
                await run.Cloud.Files.Upload(PlaceOf(FirebaseManager.UserName, name), await run.Disk.ReadInTurn(() => HeldFiles.Read(() => File.ReadAllBytes(path))));
                run.Log.Write($"{name} successfully uploaded");
            }
            catch (Exception trouble) when (trouble is CloudException or IOException or UnauthorizedAccessException)
            {
                run.Log.Write($"{name} failed to upload - {trouble.Message}");
                isWhole = false;
            }
        }

        run.Log.Write(isWhole ? "Upload save file successful" : "Upload save file failed");
        if (!isWhole)
            return;

        if (isNewUser || isNonCloudUser)
            Profiles.Instance.ReadAgain();
        if (isNewUser && isNonCloudUser)
            CloudSyncUI.AddProgressBarValue(40, "upload file complete");
        if (isNewUser)
            await FirebaseManager.Instance.SignInAgain(isAtStart: false);
        Chronicle.Tell("Cloudsync", "Cloudsync", $"{EventCloudSyncSave.Completed}");
    }

    /// <summary>Saved games come as documents: here there is nothing to fetch.</summary>
    public static Task DownloadSaveFiles()
    {
        Game.Log.Write($"Downloading save files... {FirebaseManager.UserName}");
        return Task.CompletedTask;
    }

    /// <summary>Deletes the files of an account, then the account with all the rest. False: some of it may still be there.</summary>
    public static async Task<bool> DeleteSaveFiles(string userName)
    {
        var run = Game;
        run.Log.Write($"Deleting save files... {userName}");
        foreach (var name in GetSaveFilesName())
        {
            try
            {
                await run.Cloud.Files.Delete(PlaceOf(userName, name));
                run.Log.Write($"User {name} deleted successfully");
            }
            catch (CloudException refusal) when (refusal.Word == "NOT_FOUND")
            {
                run.Log.Write($"User {name} was never sent");
            }
            catch (CloudException refusal)
            {
                run.Log.Write($"User {name} deletion failed - {refusal.Message}", LogType.Error);
                return false;
            }
        }

        return await FirebaseManager.DeleteUserAccount();
    }

    /// <summary>Takes over games of older versions, and sends all children to the cloud.</summary>
    public static Task<bool> ChangeFileFormats()
    {
        Game.Log.Write("Changing save file format...");
        if (Disk.Find(Game.DataFolder, $"*{DOT_SAVE_FILE_FORMAT}").Length > 0)
            SaveFileManager.Instance.ChangeSaveFilesFormat();
        return FirestoreManager.Instance.CreateUserData();
    }

    /// <summary>The names of all saved games on this device.</summary>
    public static List<string> GetSaveFilesName() =>
        [.. Disk.Find(Game.DataFolder, $"*{DOT_SAVJ_FILE_FORMAT}").Select(path => Path.GetFileName(path)).Order(StringComparer.Ordinal)];

    private static string PlaceOf(string userName, string name) => $"{ROOT_PATH}{userName}/{name}";

    /// <summary>The child's place in the list, at the end of the name; -1 if there is none.</summary>
    private static int ProfileOf(string name) => int.TryParse(Path.GetFileNameWithoutExtension(name).Split('_')[^1], out var profile) ? profile : -1;
}

/*
 * Watches what a player is told about the network, the cloud and a journey. The tests switch the
 * simulated connection off and on, feed the progress bar by hand or open the loading screen, and
 * compare the texts after set stretches of game time. These stretches matter: a changed animation
 * speed needs other ones.
 */
namespace Lumenwise.Tests.Game;

public sealed class CloudNoticeTests : IDisposable
{
    /// <summary>
    /// Each test gets its own instance, and so its own folder. The run is disposed at the end of
    /// the test method, before Dispose deletes the folder under it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_lost_network_is_told_once_and_forgotten_when_it_is_back()
    {
        using var run = Story.StartIn(folder, ("QEV_PlayerHome", "")); // a cloud that no other test keeps busy
        List<string> heard = [];
        run.Log.Written += (_, text) => heard.Add(text);
        run.Until(() => NetworkStatusManager.IsInternetConnected);
        // Being connected from the start is no news, so nothing may be written until the
        // connection is lost.
        Assert.Empty(heard);

        run.Cloud.Connection.IsOff = true;
        run.Until(() => !NetworkStatusManager.IsInternetConnected);
        run.Do(NetworkStatusManager.EnableNetworkStatusUIActionList!.Play);
        run.Advance(5);
        Assert.True(run.Root.Find("OfflineNotice")!.Shown);

        run.Cloud.Connection.IsOff = false;
        run.Until(() => NetworkStatusManager.IsInternetConnected);
        run.Advance(1);
        Assert.False(run.Root.Find("OfflineNotice")!.Shown);
        // The filter leaves out the first letter, so that it finds both "internet" and "Internet".
        // The blank at the end belongs to the message. A line told twice would make the list
        // longer.
        Assert.Equal(["No internet connection", "Internet connection available "], heard.Where(line => line.Contains("nternet")));
    }

    [Fact]
    public void The_way_to_the_cloud_ends_with_a_button()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Do(run.Root.Find("CloudSync")!.Get<Panel>()!.Open);
        var (text, share, on) = (run.Get<Label>("SyncText"), run.Get<Label>("SyncPercentage"), run.Root.Find("SyncOn")!);
        List<string?> shown = [text.text];
        // A quarter of a second puts the looks between the changes, which come every half second.
        // Without it they would fall right on a change.
        run.Advance(0.25);
        for (var step = 0; step < 4; step++)
        {
            run.Advance(0.5);
            // Cuts off the fixed text, so that only the dots behind it are compared. After three
            // of them it begins again with none.
            shown.Add(text.text?[CloudSyncUI.Instance.syncText.Length..]);
        }

        Assert.Equal(["Syncing game data into your cloud", " .", " . .", " . . .", ""], shown);

        foreach (var (step, percentage) in new[] { (10, "10%"), (10, "20%"), (40, "60%"), (10, "70%") })
        {
            // Checked before each step, so at 0, 10, 20 and 60 percent: the button must not come
            // early.
            Assert.False(on.Shown);
            run.Do(() => CloudSyncUI.AddProgressBarValue(step, "upload file complete"));
            Assert.Equal(percentage, share.text);
        }

        Assert.True(on.Shown && !share.Object.Shown); // 70% is all of it
        run.Call("CloudSync.CloudSyncUI.OnTapToContinueButtonClicked");
        run.Advance(1);
        Assert.False(run.Root.Find("CloudSync")!.Shown);
    }

    [Fact]
    public void A_friend_walks_along_to_a_far_place()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        // The loading screen is told by number where to go. The place isn't one of the test's own,
        // so it is read from the game's content.
        run.Story.LoadingScreenScene = ActivityManager.SceneData.FindIndex(scene => scene.sceneName == "QEV_KnightsYard");
        run.Do(() => run.Scenes.Open("QEV_LoadingScreen"));
        run.Advance(0.5);
        Assert.NotEqual("0%", run.Newest<LoadingScreenManager>()!.progressText.text);
        run.Advance(4);
        Assert.Equal("QEV_KnightsYard", run.Scenes.Current.Name);
    }
}

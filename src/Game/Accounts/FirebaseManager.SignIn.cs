using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

// The way in.
public sealed partial class FirebaseManager
{
    /// <summary>Real seconds that the last words about a sign-in stay.</summary>
    private const double Goodbye = 2;

    // Whoever has played here with an account goes on with it. The child plays meanwhile.
    private async void Begin()
    {
        Settled?.Invoke();
        if (!firebaseLogin || Records.Read<Stored>(Run.Preferences.GetText("CredentialInfo")) is not { userName.Length: > 0 } stored)
            return;

        var secrets = Run.Cloud.Secrets;
        if (await Task.Run(() => secrets.Read(stored.userName)) is not { } key)
        {
            GrownUpWanted?.Invoke();
            return;
        }

        try
        {
            Told?.Invoke("Login to your account");
            await Run.Cloud.Accounts.SignIn(stored.userName, key);
            credentialInfo = new CredentialInfo(stored.userName, key);
            IsLoginCompleted = Run.Story.IsLoginCompleted = true;
            CheckForUpdates();
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"From Firebase: Login Failed:{refusal.Error}");
            GrownUpWanted?.Invoke();
        }

        if (!IsDestroyed)
            Start(SayGoodbye());
    }

    private IEnumerator<Wait> SayGoodbye()
    {
        yield return Wait.RealSeconds(Goodbye);
        Told?.Invoke("");
    }

    private async void CheckForUpdates()
    {
        var (name, current) = platform == "Android" ? ("playStoreID", currentPlayStoreVersion) : ("appStoreID", currentAppStoreVersion);
        try
        {
            var values = await Run.Cloud.RemoteValues.Fetch();
            if (int.TryParse(values.GetValueOrDefault(name), NumberStyles.None, CultureInfo.InvariantCulture, out var latest))
                VersionCompared?.Invoke(current < latest);
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"From Firebase: Failed to fetch config data !\n{refusal.Message}", LogType.Error);
        }
    }

    private sealed class Stored
    {
        public string userName = "";
    }
}

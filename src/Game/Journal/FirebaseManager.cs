using System.Globalization;
using Lumenwise.Cloud;

namespace Lumenwise.Game.Journal;

/// <summary>Speaks for the player to the cloud: signs in, and logs what happens in the game.</summary>
public sealed class FirebaseManager : Component
{
    /// <summary>Begins the names of many events.</summary>
    public const string Prefix = "ImageBypass";

    private static readonly PerRun<bool> isLoginCompleted = new();
    private static readonly PerRun<bool> isFreshGame = new();

    /// <summary>What the event log is told the game runs on. Only the two that phones have are logged.</summary>
    public string platform = "Android";

    /// <summary>Without it the game is played alone, and nothing is logged.</summary>
    public bool firebaseLogin = true;

    private readonly Queue<string> held = [];

    /// <summary>From then on saves go to the cloud, and timed events happen.</summary>
    public static ref bool IsLoginCompleted => ref isLoginCompleted.Value;

    /// <summary>Nobody has played on this device since it was wiped.</summary>
    public static ref bool IsFreshGame => ref isFreshGame.Value;

    /// <summary>The log takes records. Those that come before wait for it.</summary>
    public bool IsLogOpen
    {
        get;
        set
        {
            field = value;
            while (value && held.TryDequeue(out var record))
                Push(record);
        }
    }

    private bool SendsEvents => firebaseLogin && platform is ("Android" or "IPhonePlayer");

    /// <summary>Logs a step of the player.</summary>
    public static void SetFirebaseData(string activityName, string activityID, string currentstate, string spellsUsed, string eventDetails, EventTypes eventType)
    {
        if (Run.Current.Newest<FirebaseManager>() is not { SendsEvents: true } manager)
            return;

        var (run, story) = (manager.Run, manager.Run.Story);
        var (date, time) = Now(run);
        manager.Send(new Parameters
        {
            deviceID = Device.Id,
            profile = story.ProfileName,
            energyLevel = story.Energy,
            currentGrade = story.Grade,
            perceivedLevel = story.PerceivedLevel,
            sceneName = run.Scenes.Current.Name,
            activityName = activityName,
            activityID = activityID,
            currentState = currentstate,
            spellsUsed = spellsUsed,
            greenwichMeridianTime = $"{date} {time}",
            platform = manager.platform,
            GMTDate = date,
            GMTTime = time,
            CurrentDate = date,
            CurrentTime = time,
            emailID = run.Preferences.GetText("EmailAddress"),
            delegateEmailID = run.Preferences.GetText("DelegateEmailAddress"),
            canSendEmail = $"{story.CanSendEmail}",
            eventDetails = eventDetails,
            eventType = $"{eventType}",
            buildNumber = $"{CheatController.BuildNumber}",
        });
    }

    /// <summary>Logs a measurement, as its record stands now.</summary>
    public static void SetFirebaseMetricsData(string activityName, string activityID, string currentState, MetricsCategories metricsCategories)
    {
        if (Run.Current.Newest<FirebaseManager>() is not { SendsEvents: true } manager)
            return;

        var (run, story) = (manager.Run, manager.Run.Story);
        var (date, time) = Now(run);
        var record = new Dictionary<string, string>
        {
            ["GMTDate"] = date,
            ["GMTTime"] = time,
            ["CurrentDate"] = date,
            ["CurrentTime"] = time,
            ["greenwichMeridianTime"] = $"{date} {time}",
            ["activityName"] = activityName,
            ["activityID"] = activityID,
            ["currentstate"] = currentState,
            ["deviceID"] = Device.Id,
            ["platform"] = manager.platform,
            ["emailID"] = run.Preferences.GetText("EmailAddress"),
            ["delegateEmailID"] = run.Preferences.GetText("DelegateEmailAddress"),
            ["profile"] = story.ProfileName,
            ["currentGrade"] = story.Grade,
            ["perceivedLevel"] = story.PerceivedLevel,
            ["energyLevel"] = $"{story.Energy}",
            ["sceneName"] = run.Scenes.Current.Name,
            ["canSendEmail"] = $"{story.CanSendEmail}",
            ["eventType"] = $"{EventTypes.Metrics}",
            ["eventDetails"] = "none",
            ["buildNumber"] = $"{CheatController.BuildNumber}",
            ["metricsType"] = $"{metricsCategories}",
        };
        foreach (var (name, value) in Metrics.Report(metricsCategories))
            record.Add(name, value);
        manager.Send(record);
    }

    /// <summary>Logs what the game runs on. Done once for each profile.</summary>
    public static void SetDeviceSpecificationData()
    {
        Tell("DeviceModel", Device.Model);
        Tell("Processor", Device.Processor);
        Tell("RAM", $"{Device.Memory} MB");
        Tell("OperatingSystem", Device.System);

        static void Tell(string what, string details) => SetFirebaseData($"{Prefix}DeviceInfo", what, "DeviceInfoReceived", "none", details, EventTypes.Activity);
    }

    protected override void OnFirstFrame() => IsLogOpen = firebaseLogin;

    private static (string Date, string Time) Now(Run run) => (
        run.Clock.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
        run.Clock.UtcNow.ToString("hh:mm:ss tt", CultureInfo.InvariantCulture));

    private void Send(object record)
    {
        var text = Records.ToText(record);
        if (IsLogOpen)
            Push(text);
        else
            held.Enqueue(text);
    }

    // Nobody waits for it, and a lost record is no loss to the player. The makers can read of it.
    private async void Push(string record)
    {
        try
        {
            await Run.Cloud.EventLog.Push(record);
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"The event log took no record: {refusal.Message}");
        }
    }
}

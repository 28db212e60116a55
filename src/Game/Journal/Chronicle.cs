using System.Globalization;
using Lumenwise.Cloud;

namespace Lumenwise.Game.Journal;

/// <summary>Tells the cloud's event log what happens in the game. Everybody may call it; it knows nobody.</summary>
public static class Chronicle
{
    /// <summary>Begins the names of many events.</summary>
    public const string Prefix = "ImageBypass";

    private const string AgreedKey = "AreNotesAgreed";

    private static readonly PerRun<string> platform = new(() => "");
    private static readonly PerRun<bool> isOpen = new();
    private static readonly PerRun<Queue<string>> held = new(() => []);
    private static readonly PerRun<bool> isLoginCompleted = new();
    private static readonly PerRun<bool> isFreshGame = new();
    private static readonly PerRun<bool> isSilent = new();
    private static readonly PerRun<List<Task>> underWay = new(() => []);

    /// <summary>What the log is told the game runs on. Only the two that phones have are logged.</summary>
    public static ref string Platform => ref platform.Value;

    /// <summary>From then on saves go to the cloud, and timed events happen.</summary>
    public static ref bool IsLoginCompleted => ref isLoginCompleted.Value;

    /// <summary>Nobody has played on this device since it was wiped.</summary>
    public static ref bool IsFreshGame => ref isFreshGame.Value;

    /// <summary>The log takes records. Those that come before wait for it.</summary>
    public static bool IsOpen
    {
        get => isOpen.Value;
        set
        {
            isOpen.Value = value;
            while (CanPush && held.Value.TryDequeue(out var record))
                Push(record);
        }
    }

    /// <summary>A grown-up has made an account, and agreed that notes on his children are kept. Else none leaves the house.</summary>
    public static bool IsAgreed
    {
        get => Run.Current.Preferences.GetInt(AgreedKey) == 1;
        set
        {
            Run.Current.Preferences.Set(AgreedKey, value ? 1 : 0);
            if (value)
                IsOpen = IsOpen; // what has waited goes
            else
                held.Value.Clear();
        }
    }

    /// <summary>An account is being deleted: what would be noted now came after its end.</summary>
    public static ref bool IsSilent => ref isSilent.Value;

    private static bool IsInside => CloudSettings.IsInside(Run.Current.Cloud.Settings.EventLog);

    // A log outside takes records from their own account alone.
    private static bool CanPush => IsOpen && (IsInside || Run.Current.Cloud.Accounts.Mail is not null);

    private static bool IsKept => Platform is "Android" or "IPhonePlayer" && !IsSilent && (IsAgreed || IsInside);

    /// <summary>Logs a step of the player.</summary>
    public static void Tell(string activity, string id, string state, string spellsUsed = "None", string details = "None", EventTypes type = EventTypes.Activity)
    {
        if (!IsKept)
            return;

        var run = Run.Current;
        var story = run.Story;
        var (date, time) = Now(run);
        Send(new Parameters
        {
            deviceID = Device.Id,
            profile = story.ProfileName,
            energyLevel = story.Energy,
            currentGrade = story.Grade,
            perceivedLevel = story.PerceivedLevel,
            sceneName = run.Scenes.Current.Name,
            activityName = activity,
            activityID = id,
            currentState = state,
            spellsUsed = spellsUsed,
            greenwichMeridianTime = $"{date} {time}",
            platform = Platform,
            GMTDate = date,
            GMTTime = time,
            CurrentDate = date,
            CurrentTime = time,
            emailID = run.Preferences.GetText("EmailAddress"),
            delegateEmailID = run.Preferences.GetText("DelegateEmailAddress"),
            canSendEmail = $"{story.CanSendEmail}",
            eventDetails = details,
            eventType = $"{type}",
            buildNumber = $"{CheatController.BuildNumber}",
        });
    }

    /// <summary>Logs a measurement, as its record stands now.</summary>
    public static void Tell(string activity, string id, string state, MetricsCategories measured)
    {
        if (!IsKept)
            return;

        var run = Run.Current;
        var story = run.Story;
        var (date, time) = Now(run);
        var record = new Dictionary<string, string>
        {
            ["GMTDate"] = date,
            ["GMTTime"] = time,
            ["CurrentDate"] = date,
            ["CurrentTime"] = time,
            ["greenwichMeridianTime"] = $"{date} {time}",
            ["activityName"] = activity,
            ["activityID"] = id,
            ["currentstate"] = state,
            ["deviceID"] = Device.Id,
            ["platform"] = Platform,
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
            ["metricsType"] = $"{measured}",
        };
        foreach (var (name, value) in Metrics.Report(measured))
            record.Add(name, value);
        Send(record);
    }

    /// <summary>Logs what the game runs on.</summary>
    public static void TellOfDevice()
    {
        Tell("DeviceModel", Device.Model);
        Tell("Processor", Device.Processor);
        Tell("RAM", $"{Device.Memory} MB");
        Tell("OperatingSystem", Device.System);

        static void Tell(string what, string details) => Chronicle.Tell($"{Prefix}DeviceInfo", what, "DeviceInfoReceived", "none", details);
    }

    /// <summary>Waits for all records that are on their way.</summary>
    public static Task Finish() => Task.WhenAll(underWay.Value);

    private static (string Date, string Time) Now(Run run) => (
        run.Clock.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
        run.Clock.UtcNow.ToString("hh:mm:ss tt", CultureInfo.InvariantCulture));

    private static void Send(object record)
    {
        var text = Records.ToText(record);
        if (CanPush)
            Push(text);
        else
            held.Value.Enqueue(text);
    }

    // Nobody waits for it, and a lost record is no loss to the player. The makers can read of it.
    private static async void Push(string record)
    {
        var (run, end) = (Run.Current, new TaskCompletionSource());
        underWay.Value.RemoveAll(static known => known.IsCompleted);
        underWay.Value.Add(end.Task);
        try
        {
            await run.Cloud.EventLog.Push(record);
        }
        catch (CloudException refusal)
        {
            run.Log.Write($"The event log took no record: {refusal.Message}");
        }
        finally
        {
            end.SetResult();
        }
    }
}

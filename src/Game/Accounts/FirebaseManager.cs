using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>Speaks for the player to the cloud: opens the event log, and is the log's door for whoever knows it by this name.</summary>
public sealed class FirebaseManager : Component
{
    /// <summary>Begins the names of many events.</summary>
    public const string Prefix = Chronicle.Prefix;

    /// <summary>What the event log is told the game runs on. Only the two that phones have are logged.</summary>
    public string platform = "Android";

    /// <summary>Without it the game is played alone, and nothing is logged.</summary>
    public bool firebaseLogin = true;

    /// <summary>From then on saves go to the cloud, and timed events happen.</summary>
    public static ref bool IsLoginCompleted => ref Chronicle.IsLoginCompleted;

    /// <summary>Nobody has played on this device since it was wiped.</summary>
    public static ref bool IsFreshGame => ref Chronicle.IsFreshGame;

    /// <summary>Logs a step of the player.</summary>
    public static void SetFirebaseData(string activityName, string activityID, string currentstate, string spellsUsed, string eventDetails, EventTypes eventType) =>
        Chronicle.Tell(activityName, activityID, currentstate, spellsUsed, eventDetails, eventType);

    /// <summary>Logs a measurement, as its record stands now.</summary>
    public static void SetFirebaseMetricsData(string activityName, string activityID, string currentState, MetricsCategories metricsCategories) =>
        Chronicle.Tell(activityName, activityID, currentState, metricsCategories);

    /// <summary>Logs what the game runs on. Done once for each profile.</summary>
    public static void SetDeviceSpecificationData() => Chronicle.TellOfDevice();

    protected override void OnCreated() => Chronicle.Platform = firebaseLogin ? platform : "";

    protected override void OnFirstFrame() => Chronicle.IsOpen = firebaseLogin;
}

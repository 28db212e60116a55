namespace Lumenwise.Game.Accounts;

/// <summary>Speaks for the player to the cloud: signs in, and logs what happens in the game.</summary>
public sealed class FirebaseManager : Component
{
    public const string Prefix = "ImageBypass";

    public static void SetFirebaseData(string activityName, string activityID, string currentstate, string spellsUsed, string eventDetails, EventTypes eventType) { }
}

namespace Lumenwise.Game.Sync;

/// <summary>What this device knows of the documents of the account that is signed in. It is made anew when somebody else may have changed them.</summary>
internal sealed class KnownAccount
{
    /// <summary>How the account was when this device had all of it. As long as it is so, nobody else has sent anything.</summary>
    public string State { get; set; } = "";

    /// <summary>What it has of saved games, by document: a backup, for instance, hardly differs from the one before.</summary>
    public Dictionary<string, (int Length, int Hash)> Sent { get; } = [];

    /// <summary>Children whose games it has refused for themselves, as nobody can send them: a name from somebody else's saved game, a game that is too large. They keep no brother waiting.</summary>
    public HashSet<int> Refused { get; } = [];
}

/// <summary>How far this device is with the account that is signed in.</summary>
internal enum AccountStage
{
    /// <summary>Its documents have been looked at. If they are gone later, somebody has deleted it.</summary>
    Seen,

    /// <summary>The device has just signed in by itself. If there are no documents, the account is perhaps about to go.</summary>
    Entered,

    /// <summary>Somebody has just typed its key. So he wants it, also if it has no documents, as it is new or has lost them, and even if another device was about to delete it.</summary>
    Typed,

    /// <summary>It is being deleted. Nothing goes there any more before somebody has signed in again.</summary>
    Ending,
}

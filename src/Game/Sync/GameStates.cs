using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Sync;

/// <summary>What an account says of its games, in short: so a device knows whether it has all of them. Stored: names stay.</summary>
internal sealed class GameStates
{
    /// <summary>Who has written it. If the account is another device's by now, that one has an older version, and nobody knows what it has sent.</summary>
    public string device = "";

    /// <summary>By a child's name: see <see cref="FetchedChild.States"/>.</summary>
    public Dictionary<string, string> children = [];

    /// <summary>What the account says of the options, in short. An older version on the same device changes them with each save, and leaves all else here as it was.</summary>
    public string options = "";
}

using System.Globalization;
using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>A tribe that a child has founded, or has joined.</summary>
public sealed class TribeInfo
{
    /// <summary>1: it is his own.</summary>
    public int isCreated;

    public string tribeId = "";
    public string tribeName = "";

    /// <summary>Somebody else is in it, though nothing more may be known of him.</summary>
    public bool hasFriends;

    internal static TribeInfo Read(Document tribe, bool hasFriends) =>
        new() { tribeId = tribe.Id, tribeName = tribe.Text("tribeName"), isCreated = tribe.Text("isCreated") == "1" ? 1 : 0, hasFriends = hasFriends };
}

/// <summary>A member of a tribe.</summary>
public sealed class PlayerDetailedInfo
{
    public string tribeId = "";
    public string emailId = "";
    public string starProfileName = "";
    public LeaderboardMetricsInfo metricsInfo = new();
    public AvatarData? avatarData;
}

/// <summary>How far a member has come.</summary>
public sealed class LeaderboardMetricsInfo
{
    public int adventure;
    public int spells;
    public int wizardTales;
    public int murals;

    /// <exception cref="FormatException">Somebody has written no number.</exception>
    /// <exception cref="OverflowException">It is too large.</exception>
    internal static LeaderboardMetricsInfo Read(IReadOnlyDictionary<string, object> fields)
    {
        return new() { adventure = Count("adventure"), spells = Count("spells"), wizardTales = Count("wizardTales"), murals = Count("murals") };

        int Count(string name) => fields.GetValueOrDefault(name) is null or "" ? 0 : short.Parse($"{fields[name]}", NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }
}

/// <summary>Somebody asks a child into his tribe.</summary>
public sealed class InviteInfo
{
    public string tribeId = "";
    public string tribeName = "";
    public string fromEmailId = "";
    public string fromStarProfileName = "";
    public AvatarData? avatarData;

    internal static InviteInfo Read(Document letter) => new()
    {
        tribeId = letter.Id, // whatever stands in it: an answer takes the letter away by its name
        tribeName = letter.Text("tribeName"), fromEmailId = letter.Text("ownerEmailId"), fromStarProfileName = letter.Text("ownerStarProfileName"), avatarData = Records.Read<AvatarData>(letter.Text("avatarData")),
    };
}

/// <summary>What the child answers.</summary>
public sealed class InviteResponseInfo
{
    public string tribeId = "";
    public string tribeName = "";
    public string ownerEmailId = "";
    public string ownerStarProfileName = "";
    public string emailId = "";
    public string starProfileName = "";
    public AvatarData? avatarData;
}

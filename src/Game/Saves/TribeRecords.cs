using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.Saves;

/// <summary>A tribe that a child has founded, or has joined.</summary>
public sealed class TribeInfo
{
    /// <summary>1: it is his own.</summary>
    public int isCreated;

    public string tribeId = "";
    public string tribeName = "";

    /// <summary>Somebody else is in it, though nothing more may be known of him.</summary>
    public bool hasFriends;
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
}

/// <summary>Somebody asks a child into his tribe.</summary>
public sealed class InviteInfo
{
    public string tribeId = "";
    public string tribeName = "";
    public string fromEmailId = "";
    public string fromStarProfileName = "";
    public AvatarData? avatarData;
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

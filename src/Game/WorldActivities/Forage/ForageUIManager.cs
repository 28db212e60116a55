namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>Remembers the places where the player has searched.</summary>
public sealed class ForageUIManager : Component
{
    private List<ForageUIBackupData> forageUIBackupData = [];

    public static ref List<ForageUIBackupData> ForageUIBackupData => ref ForageUIManager.Instance.forageUIBackupData;
}

/// <summary>One place to search. Stored: names and order stay.</summary>
public sealed class ForageUIBackupData
{
    public bool isAllObjectGenerated;
    public bool isAllRewardsCollected;
    public bool isTimerEnabled;
    public int totalDebrisCount;
    public int totalRewardCount;
    public DateTime resetDateTime;
    public List<int> topDebrisIndexList = [];
    public List<int> topDebrisSpriteIndexList = [];
    public List<int> bottomDebrisIndexList = [];
    public List<int> bottomDebrisSpriteIndexList = [];
    public List<int> rewardIndexList = [];
    public List<int> rewardSpriteIndexList = [];
    public List<int> collectedRewardSpriteIndexList = [];
}

using System.Text.Json.Serialization;

namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>One place to search. Stored: names and order stay.</summary>
public sealed class ForageUIBackupData
{
    /// <summary>Something lies there: the lists below are valid.</summary>
    public bool isAllObjectGenerated;

    public bool isAllRewardsCollected;

    /// <summary>All is found, and it rests.</summary>
    public bool isTimerEnabled;

    public int totalDebrisCount;
    public int totalRewardCount;

    /// <summary>When the last thing was found, in UTC. A new start forgets it, and the rest is over.</summary>
    [JsonIgnore] public DateTime resetDateTime;

    // Columns, and beside each list what lies there.
    public List<int> topDebrisIndexList = [];
    public List<int> topDebrisSpriteIndexList = [];
    public List<int> bottomDebrisIndexList = [];
    public List<int> bottomDebrisSpriteIndexList = [];
    public List<int> rewardIndexList = [];
    public List<int> rewardSpriteIndexList = [];

    /// <summary>Found, and still lying around the place.</summary>
    public List<int> collectedRewardSpriteIndexList = [];

    /// <summary>Hides everything anew.</summary>
    public void Generate(ForageUIData data, Random chance)
    {
        (totalDebrisCount, totalRewardCount) = (data.DebrisCount, data.RewardCount);
        Fill(topDebrisIndexList, topDebrisSpriteIndexList, totalDebrisCount, _ => chance.Next(data.debrisObjectInfo.Count));
        Fill(bottomDebrisIndexList, bottomDebrisSpriteIndexList, totalDebrisCount, _ => chance.Next(data.debrisObjectInfo.Count));
        Fill(rewardIndexList, rewardSpriteIndexList, totalRewardCount, DrawReward);
        isAllObjectGenerated = true;

        void Fill(List<int> columns, List<int> sprites, int count, Func<int, int> draw)
        {
            var places = Enumerable.Range(0, data.totalColumn).ToArray();
            chance.Shuffle(places);
            columns.Clear();
            columns.AddRange(places.Take(count));
            sprites.Clear();
            sprites.AddRange(Enumerable.Range(0, count).Select(draw));
        }

        int DrawReward(int number)
        {
            if (!data.usePercentageValue)
                return chance.Next(data.rewardObjectInfo.Count);

            var isGood = number < data.goodRewardCount;
            var fitting = data.rewardObjectInfo.Index().Where(info => info.Item.isGoodReward == isGood).Select(info => info.Index).ToArray();
            return fitting[chance.Next(fitting.Length)];
        }
    }

    /// <summary>A heap can have other things in it than when this was stored: what is gone is left out, or all is hidden anew.</summary>
    internal void Fit(ForageUIData data)
    {
        collectedRewardSpriteIndexList.RemoveAll(kind => kind >= data.rewardObjectInfo.Count);
        isAllObjectGenerated &= rewardSpriteIndexList.TrueForAll(kind => kind < data.rewardObjectInfo.Count)
            && topDebrisSpriteIndexList.Concat(bottomDebrisSpriteIndexList).All(kind => kind < data.debrisObjectInfo.Count);
    }

    /// <summary>Nothing is left to find, from now on.</summary>
    internal void Rest(DateTime now)
    {
        foreach (var list in new[] { rewardIndexList, topDebrisIndexList, bottomDebrisIndexList, rewardSpriteIndexList, topDebrisSpriteIndexList, bottomDebrisSpriteIndexList })
            list.Clear();
        (isTimerEnabled, isAllRewardsCollected, resetDateTime) = (true, true, now);
    }
}

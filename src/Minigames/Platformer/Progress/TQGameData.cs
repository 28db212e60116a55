namespace Lumenwise.Platformer.Progress;

// Names and order of these types and their fields stand in the children's files.

/// <summary>A level, both numbers from 0. As a text it is the name of its scene.</summary>
public readonly struct TQAddress(int chapter, int level) : IEquatable<TQAddress>
{
    public int level { get; } = level;
    public int chapter { get; } = chapter;

    public static implicit operator string(TQAddress address) => address.ToString();

    public static bool operator ==(TQAddress one, TQAddress other) => one.Equals(other);
    public static bool operator !=(TQAddress one, TQAddress other) => !one.Equals(other);

    public bool Equals(TQAddress other) => (chapter, level) == (other.chapter, other.level);
    public override bool Equals(object? other) => other is TQAddress address && Equals(address);
    public override int GetHashCode() => chapter + (level << 16);
    public override string ToString() => $"level_{chapter}_{level}";
}

/// <summary>A level that was won, with the most treasure that was ever found in it.</summary>
public sealed class TQLevel
{
    public int treasure;
    public TQAddress address;
}

public sealed class TQChapterData
{
    /// <summary>Those that were won.</summary>
    public Dictionary<TQAddress, TQLevel> levels = [];

    public int chapter;

    public int chapterTreasureCount => levels.Values.Sum(level => level.treasure);

    /// <summary>Gives how much more treasure this is than ever before.</summary>
    public int LevelCompleted(TQLevel level)
    {
        var best = levels.GetValueOrDefault(level.address)?.treasure;
        if (best >= level.treasure)
            return 0;

        levels[level.address] = level;
        return level.treasure - (best ?? 0);
    }
}

public sealed class TQLevelData
{
    /// <summary>Those that are open, in their order.</summary>
    public List<TQChapterData> chapters = [];

    public TQAddress selectedAddress;

    public int allCollectedTreasureCount => chapters.Sum(chapter => chapter.chapterTreasureCount);

    public void UnlockChapter(int number)
    {
        if (!chapters.Exists(chapter => chapter.chapter == number))
            chapters.Add(new TQChapterData { chapter = number });
    }

    /// <summary>Gives how much more treasure this is than ever before.</summary>
    public int LevelCompleted(TQAddress address, int treasure) =>
        chapters.ElementAtOrDefault(address.chapter)?.LevelCompleted(new TQLevel { address = address, treasure = treasure }) ?? 0;

    public int LevelCompleted(int treasure) => LevelCompleted(selectedAddress, treasure);

    /// <summary>None for a chapter that isn't open.</summary>
    public TQLevel? DataForAddress(TQAddress address) => address.chapter >= chapters.Count
        ? null
        : chapters[address.chapter].levels.GetValueOrDefault(address) ?? new TQLevel { address = address };
}

/// <summary>What is kept of a child's progress.</summary>
public sealed class TQGameData
{
    public bool sound = true;
    public bool music = true;
    public int coins;
    public int treasure;
    public bool ads = true;
    public TQLevelData levelData = new();
    public DateTime lastPlayedDate;
    public TQAddress selectedLevel;
    public int totalLevelCompletedTimes;

    /// <summary>For reading: a new one has an open chapter.</summary>
    public TQGameData() { }

    public TQGameData(int coins)
    {
        this.coins = coins;
        levelData.UnlockChapter(0);
    }
}

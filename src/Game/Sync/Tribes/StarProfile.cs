using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>The child who plays for the account in all tribes: they lie with him.</summary>
internal static class StarProfile
{
    // A whole game is long: it is read once for each save, and beside the game with each fetch of the tribes.
    private static readonly PerRun<SavedStar?> saved = new();

    /// <summary>He stays it until somebody gives the star away. Before there is one, it is whoever plays.</summary>
    public static string Name
    {
        get => IsGiven ? Given : ProfileSystemManager.NameOf(Profiles.Instance.Active);
        set
        {
            Run.Current.Preferences.Set(ProfileSystemManager.StarKey, value);
            if (Chronicle.IsLoginCompleted)
                FirestoreManager.Instance.SendSoon();
        }
    }

    public static string Given => Run.Current.Preferences.GetText(ProfileSystemManager.StarKey);
    public static bool IsGiven => ProfileSystemManager.GetProfileID(Given) >= 0; // to one of the children who are here

    /// <summary>The star as his last save has him: how far he has come, and his face. Without a save he has done nothing yet. None if he plays now.</summary>
    public static PlayerDetailedInfo? Resting
    {
        get
        {
            if (RestingPath is not { } path)
                return null;

            if (saved.Value is not { } star || star.Path != path || star.Time != File.GetLastWriteTimeUtc(path))
                saved.Value = star = SavedStar.Read(path);
            return new() { metricsInfo = star.Metrics, avatarData = star.Face };
        }
    }

    private static string? RestingPath => ProfileSystemManager.FindByName(Name) is >= 0 and var star && star != Profiles.Instance.Active ? SaveSystem.Instance.PathOf(0, star) : null;

    /// <summary>Reads his last save beside the game.</summary>
    public static async Task ReadResting()
    {
        var star = RestingPath is { } path ? await Run.Current.Disk.ReadInTurn(() => SavedStar.Read(path)) : null;
        saved.Value = star;
    }

    /// <summary>What others see of a saved game. Without a time it couldn't be read now: perhaps it can soon.</summary>
    private sealed record SavedStar(string Path, DateTime Time, LeaderboardMetricsInfo Metrics, AvatarData? Face)
    {
        public static SavedStar Read(string path)
        {
            var (time, game) = (File.GetLastWriteTimeUtc(path), SaveSystem.TryRead(path)?.Data);
            return new(path, game is null ? default : time, game is null ? new() : LeaderboardMetricsInfo.Read(SlotParts.Count(game)), KeptList.ListOf<AvatarData>(game?.progress?.GetValueOrDefault("AvatarData") ?? "").FirstOrDefault());
        }
    }
}

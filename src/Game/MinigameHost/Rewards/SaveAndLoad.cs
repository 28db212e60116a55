using System.Globalization;

namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>Watches over a mini-game until the player has reached what the story rewards, and tells him so. The village hands the reward out.</summary>
public sealed partial class SaveAndLoad : Component
{
    /// <summary>Real seconds.</summary>
    private const double RewardTime = 2;

    private static readonly PerVisit<bool> isRewardWon = new();

    /// <summary>One for each version of the game.</summary>
    public List<RewardSetup> RewardSetuplist = [];

    public required GameObject RewardScreen;

    /// <summary>The game's own way back.</summary>
    public Button? BackButton;

    /// <summary>Stands for it, where there is one.</summary>
    public required Button ExitBtn;

    public Button? CloseRewardButton;

    /// <summary>For makers: another value to reach.</summary>
    public bool TestSave;

    public float Testingvalue;

    private string profile = "";
    private string key = ""; // of the preference that is watched
    private (double Number, string Text) seen = (0, "0");

    /// <summary>The one that counts now; none if this version has no reward.</summary>
    public RewardSetup? SelectedVariation { get; private set; }

    /// <summary>A reward was reached. There is one for each visit, however many scenes the game has.</summary>
    public bool Rewarded { get; private set; }

    protected override void OnCreated() => RewardScreen.Shown = false;

    protected override void OnFirstFrame()
    {
        profile = Run.Story.ProfileName;
        if (TestSave)
            Run.Preferences.Set(RewardKeys.Thresholds(profile), Testingvalue.ToString(CultureInfo.InvariantCulture));
        ExitBtn.Object.Shown = BackButton is not null;
        if (BackButton is not null)
            ExitBtn.Clicked += BackButton.Click;
        if (CloseRewardButton is not null)
            CloseRewardButton.Clicked += CloseReward;

        // What was won in another scene of this visit still waits for the village.
        Rewarded = isRewardWon.Value;
        if (!Rewarded)
            Run.Preferences.Set(RewardKeys.Waiting(profile), 0);
        SelectedVariation = RewardSetuplist.ElementAtOrDefault((int)MinigamesManager.MinigameVersion);
        if (SelectedVariation is null)
            Run.Log.Write($"{Object.Name} has no reward for {MinigamesManager.MinigameVersion}.", LogType.Warning);
        else if (SelectedVariation.variation is not "" and var variation && variation != MinigamesManager.MinigameVariationName)
            SelectedVariation = null; // what was promised is won in another game
        else
        {
            key = SelectedVariation.isOwn ? $"{profile}_{SelectedVariation.WatchString}" : SelectedVariation.WatchString;
            Run.Preferences.SetLater(RewardKeys.Watched(profile, SelectedVariation.Putstring), "0");
        }
    }

    protected override void OnFrame()
    {
        if (Rewarded || SelectedVariation is not { } setup || FindNews(setup) is not { } value)
            return;

        Run.Preferences.SetLater(RewardKeys.Watched(profile, setup.Putstring), value);
        if (IsReached(setup, value is "" or " " ? "0" : value))
            Reward(setup);
    }

    protected override void OnDisabled() => Run.Clock.LetGo(this);

    /// <summary>Shows the reward for a while, and holds the game. Whoever is called away sees it when he is back.</summary>
    public IEnumerator<Wait> ShowedRewardScreen()
    {
        Run.Clock.Hold(this);
        RewardScreen.Shown = true;
        for (var left = RewardTime; left > 0; left -= Run.Clock.IsAway ? 0 : Run.Clock.RealFrameTime)
            yield return Wait.Frame;
        if (BackButton is null)
            RewardScreen.Shown = false;
        Run.Clock.LetGo(this);
    }

    // Whoever has seen enough plays on at once.
    private void CloseReward()
    {
        RewardScreen.Shown = false;
        Run.Clock.LetGo(this);
    }

    private static bool TryRead(string text, out decimal number) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);

    /// <summary>The watched value as a text, if it has changed since the last frame.</summary>
    private string? FindNews(RewardSetup setup)
    {
        if (setup.LookUp == RewardSetup.TypeLookUp.TextWatch)
        {
            var text = (setup.TextToWatch_TMP ?? setup.TextToWatch_Text)?.text ?? "";
            if (text == seen.Text)
                return null;

            seen.Text = text;
            var value = text.ToLowerInvariant().Trim([.. setup.removeString.ToLowerInvariant()]);
            Run.Log.Write($"this is the value for the TextObject{value}");
            return value;
        }

        if (setup.TypeOfPref == RewardSetup.TypePref.String)
        {
            var text = Run.Preferences.GetText(key);
            return text.Equals(seen.Text, StringComparison.OrdinalIgnoreCase) ? null : seen.Text = text;
        }

        var number = setup.TypeOfPref == RewardSetup.TypePref.Int ? Run.Preferences.GetInt(key) : (float)Run.Preferences.GetDecimal(key);
        if (number == seen.Number)
            return null;

        seen.Number = number;
        return number.ToString(CultureInfo.InvariantCulture);
    }

    private bool IsReached(RewardSetup setup, string value)
    {
        var (count, key) = (CountOf(setup), RewardKeys.Count(profile, setup.MinigameName));
        if (!Run.Preferences.Has(key))
            Run.Preferences.Set(key, "0");
        if (count >= Run.Preferences.GetText(RewardKeys.Items(profile)).Split(',').Length)
            return false;

        var threshold = Run.Preferences.GetText(RewardKeys.Thresholds(profile));
        if (threshold.Contains(','))
            threshold = threshold.Split(',').ElementAtOrDefault(count) ?? "";
        Run.Log.Write($" value for chek {value}");
        if (threshold.Equals(value, StringComparison.OrdinalIgnoreCase))
            return true;

        (threshold, value) = (Clean(threshold), Clean(value));
        if (threshold == "" || value == "")
            return false;

        Run.Log.Write($"finalVal:{threshold} tempVal:{value}");
        return TryRead(threshold, out var wanted) && TryRead(value, out var reached) && wanted <= reached;

        // A time counts as the number that it looks like.
        static string Clean(string text) => text.Replace(" ", "").Replace(':', '.');
    }

    private void Reward(RewardSetup setup)
    {
        Rewarded = isRewardWon.Value = true;
        var number = CountOf(setup) + 1;
        Run.Preferences.Set(RewardKeys.Waiting(profile), 1);
        Run.Preferences.Set(RewardKeys.Count(profile, setup.MinigameName), $"{number}");
        Run.Preferences.Set(RewardKeys.Reached(profile), number);
        Run.Preferences.Set(RewardKeys.Mark(profile), string.Create(CultureInfo.InvariantCulture, $"{setup.MinigameName} {number} {Run.Clock.UtcNow:o}"));
        Run.Preferences.Save();
        Run.Log.Write("Reward Unlocked");
        Start(ShowedRewardScreen());
    }

    private int CountOf(RewardSetup setup) =>
        int.TryParse(Run.Preferences.GetText(RewardKeys.Count(profile, setup.MinigameName), "0"), CultureInfo.InvariantCulture, out var count) ? count : 0;
}

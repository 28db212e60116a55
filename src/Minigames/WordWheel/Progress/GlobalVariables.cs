namespace Lumenwise.Minigames.WordWheel.Progress;

/// <summary>What this device keeps of the game, and what one scene has to tell the next. All children share it.</summary>
public sealed class GlobalVariables : Component
{
    private const int FirstCoins = 100;
    private const int FirstRequired = 4;
    private const int FirstBonus = 5;

    private static readonly PerVisit<int> starCount = new();
    private static readonly PerVisit<int> hintPrice = new(() => 25);
    private static readonly PerVisit<int> required = new();
    private static readonly PerVisit<int> collected = new();
    private static readonly PerVisit<int> bonus = new();
    private static readonly PerVisit<bool> opensWithCurtain = new();
    private static readonly PerVisit<bool> comesFromLevel = new();
    private static readonly PerVisit<bool> goesOn = new(() => true);

    public static GlobalVariables globalVariables => GlobalVariables.Instance;

    /// <summary>One for each word of a level that was new.</summary>
    public static ref int stars => ref starCount.Value;

    public static int coins => Purse.Instance.Coins;

    public static ref int hintCost => ref hintPrice.Value;

    /// <summary>So many words fill the jar.</summary>
    public static ref int bonusWordsRequired => ref required.Value;

    public static ref int bonusWordsCollected => ref collected.Value;

    /// <summary>What a full jar pays.</summary>
    public static ref int bonusCoinsAmount => ref bonus.Value;

    /// <summary>The next scene begins behind the curtain.</summary>
    public static ref bool playLoadingDepartAtTheBegining => ref opensWithCurtain.Value;

    /// <summary>The main scene shows the list of levels at once.</summary>
    public static ref bool backFromGameplay => ref comesFromLevel.Value;

    /// <summary>The big button leads straight to the newest level.</summary>
    public static ref bool playLastLevel => ref goesOn.Value;

    /// <summary>Less than 0 pays. They are written with what they were won or paid for.</summary>
    public void AddCoins(int value) => Purse.Instance.Coins += value;

    /// <summary>Remembers how full the jar is, and what it asks for.</summary>
    public static void KeepJar()
    {
        var store = Run.Current.Preferences;
        store.Set("BonusWordsRequired", bonusWordsRequired);
        store.Set("BonusWordsCollected", bonusWordsCollected);
        store.Set("BonusCoinsAmount", bonusCoinsAmount);
        store.Save();
    }

    protected override void OnCreated()
    {
        (playLoadingDepartAtTheBegining, backFromGameplay, playLastLevel, hintCost) = (false, false, true, 25);
        stars = Read("Stars", 0);
        Read("Coins", FirstCoins);
        var store = Run.Preferences;
        if (store.Has("BonusWordsRequired"))
            (bonusWordsRequired, bonusWordsCollected, bonusCoinsAmount) = (store.GetInt("BonusWordsRequired"), store.GetInt("BonusWordsCollected"), store.GetInt("BonusCoinsAmount"));
        else
        {
            (bonusWordsRequired, bonusWordsCollected, bonusCoinsAmount) = (FirstRequired, 0, FirstBonus);
            KeepJar();
        }
    }

    /// <summary>What is missing begins with this number.</summary>
    internal static int Read(string key, int first)
    {
        var store = Run.Current.Preferences;
        if (!store.Has(key))
            store.Set(key, first);
        return store.GetInt(key);
    }
}

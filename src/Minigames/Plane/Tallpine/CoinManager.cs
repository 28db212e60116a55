namespace Tallpine;

/// <summary>The coins of this version of the game. All children of a device have them together.</summary>
public sealed class CoinManager : Purse
{
    /// <summary>With which everybody begins.</summary>
    public int initialCoins;

    private static readonly PerVisit<Action<int>?> coinsUpdated = new();

    /// <summary>Told how many there are now.</summary>
    public static ref Action<int>? CoinsUpdated => ref coinsUpdated.Value;

    protected override int Stored
    {
        get => Run.Preferences.GetInt(CoinKeyName, initialCoins);
        set => Run.Preferences.Set(CoinKeyName, value);
    }

    private static string CoinKeyName => $"Coin_{DataController.Version}";

    private static string PromisedKey => $"{CoinKeyName}_promised";

    /// <summary>Won, but still on their way to where they are counted.</summary>
    private int Promised
    {
        get => Run.Preferences.GetInt(PromisedKey);
        set => Run.Preferences.Set(PromisedKey, value);
    }

    public void AddCoins(int amount) => Coins += amount;
    public void RemoveCoins(int amount) => Coins -= amount;

    /// <summary>So many are his from now on, whatever happens until they are handed over.</summary>
    public void Promise(int amount)
    {
        Promised += amount;
        Run.Preferences.Save();
    }

    /// <summary>Hands over what was promised, or as much as there is of it.</summary>
    public void Hand(int amount)
    {
        var left = Math.Min(amount, Promised);
        Promised -= left;
        AddCoins(left);
    }

    protected override void OnCreated() => Changed += () => CoinsUpdated?.Invoke(Coins);

    // The game may have been ended while some were on their way.
    protected override void OnEnabled()
    {
        Run.Preferences.Set(CoinKeyName, Stored);
        if (Promised > 0)
            Hand(Promised);
    }
}

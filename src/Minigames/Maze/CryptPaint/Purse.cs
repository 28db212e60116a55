namespace Mirewold.CryptPaint;

/// <summary>The player's coins.</summary>
public static class Purse
{
    private static readonly PerVisit<Action?> changed = new();

    /// <summary>Told when there are more or fewer, or when he has just picked one up.</summary>
    public static ref Action? Changed => ref changed.Value;

    /// <summary>Those that are his own. What he picks up in a stage comes with its end.</summary>
    public static int Coins
    {
        get => PrefsUtils.GetInt(Consts.PREFS_CURRENT_COINS, 0);
        set
        {
            PrefsUtils.SetInt(Consts.PREFS_CURRENT_COINS, value);
            Changed?.Invoke();
        }
    }
}

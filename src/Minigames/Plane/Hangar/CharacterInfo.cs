namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Hangar;

/// <summary>A plane that one can fly: how it looks, what it hits, what it costs.</summary>
public sealed class CharacterInfo : Component
{
    /// <summary>Bought planes are remembered by it, whatever its letters are.</summary>
    public required string characterName;

    public int characterPrice;
    public bool isFree;

    public required Picture look;
    public required PolygonCollider outline;
    public required Art shadow;

    /// <summary>Its place among all planes.</summary>
    public int characterSequenceNumber { get; internal set; }

    public bool IsUnlocked => isFree || Run.Preferences.GetInt(Key) == 1;

    private string Key => characterName.ToUpperInvariant();

    /// <summary>Buys it. False if the coins don't reach.</summary>
    public bool Unlock()
    {
        if (IsUnlocked)
            return true;
        if (!ServicesManager.Instance.CoinManager.TryPay(characterPrice))
            return false;

        Run.Preferences.Set(Key, 1);
        Run.Preferences.Save();
        return true;
    }
}

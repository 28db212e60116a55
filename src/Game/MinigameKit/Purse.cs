namespace Lumenwise.Game.MinigameKit;

/// <summary>The coins of a mini-game: { "Purse": { "key": "Coins" } } in each scene that needs them.</summary>
public class Purse : Component
{
    /// <summary>Under which they are kept.</summary>
    public string key = "";

    /// <summary>All children of a device have them together.</summary>
    public bool isShared;

    /// <summary>With which everybody begins.</summary>
    public int first;

    private int found;

    /// <summary>Told when there are more or fewer, or when one was found.</summary>
    public event Action? Changed;

    /// <summary>The child's own.</summary>
    public int Coins
    {
        get => Stored;
        set
        {
            Stored = value;
            Changed?.Invoke();
        }
    }

    /// <summary>Picked up in this level. They are his own as soon as it is won.</summary>
    public int Found
    {
        get => found;
        set
        {
            found = value;
            Changed?.Invoke();
        }
    }

    /// <summary>Where they lie. A game that has a file of its own overrides it.</summary>
    protected virtual int Stored
    {
        get => Run.Preferences.GetInt(FullKey, first);
        set => Run.Preferences.Set(FullKey, value);
    }

    private string FullKey => isShared ? key : Own.Key(key);

    /// <summary>What the last level has brought.</summary>
    public int Kept { get; private set; }

    /// <summary>The level is won.</summary>
    public void KeepFound()
    {
        Stored += Kept = found;
        Found = 0;
    }

    /// <summary>False if they don't reach: then nothing is paid.</summary>
    public bool TryPay(int price)
    {
        if (Coins < price)
            return false;

        Coins -= price;
        return true;
    }
}

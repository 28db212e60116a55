/*
 * Lets a coin or shield react to the plane and hides it when it is used up or left behind. A
 * shield goes at once; a caught coin is promised to the CoinManager, flies to the counter and is
 * handed over when it is disabled.
 */
namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

public enum ItemType { Coin, Shield }

/// <summary>A coin or a shield. A coin that was caught flies to where coins are counted.</summary>
public sealed class ItemController : Component
{
    private const float Near = 0.5f;
    private const float Speed = 20;

    public ItemType itemType;

    private bool isCaught;

    /// <summary>
    /// An item that is shown again starts uncaught.
    /// </summary>
    protected override void OnEnabled() => isCaught = false;

    protected override void OnFrame()
    {
        var game = ZaviFliesGameManager.Instance.GameState;
        // A revival clears all items, even coins in flight. A caught coin isn't checked for being
        // left behind.
        if (game == GameState.Revive || !isCaught && game == GameState.Playing && ZaviFliesGameManager.IsLeftBehind(Object))
            Object.Shown = false;
        else if (isCaught)
            FlyHome();
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != Tags.Plane || isCaught || !Object.Shown)
            return;

        var services = ServicesManager.Instance;
        if (itemType == ItemType.Shield)
        {
            services.SoundManager.PlaySound(services.SoundManager.protector);
            Object.Shown = false;
            return;
        }

        isCaught = true;
        services.CoinManager.Promise(1);
        services.SoundManager.PlaySound(services.SoundManager.coin);
    }

    // The coin counts when its flight ends, and also when that is cut short.
    protected override void OnDisabled()
    {
        if (isCaught)
            CoinManager.Instance.Hand(1);
    }

    private void FlyHome()
    {
        var (here, home) = (Object.Position.Flat, UIManager.UIManager.Instance.GetCoinImgPos());
        var (way, step) = (home - here, Speed * (float)Run.Clock.FrameTime);
        // Hiding it here leads to OnDisabled, which hands the coin over. Beyond this line the way
        // is longer than 0.5, so the division can't meet zero.
        if (way.Length() <= Near)
            Object.Shown = false;
        else
            Object.Position = new Vector3(here + way * MathF.Min(1, step / way.Length()), 0);
    }
}

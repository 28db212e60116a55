namespace Lumenwise.Platformer.Screens;

/// <summary>Back to the last checkpoint, for coins. Each time it costs more.</summary>
public sealed class TQContinue : TQGameOver
{
    public required Label priceLabel;
    public required Label totalLabel;

    private int price;

    public int curPrice
    {
        get => price;
        set
        {
            if (value == price)
                return;

            price = value;
            priceLabel.text = $"<voffset=1.45em><line-height=80%><size=50%>COINS</size>\n<sprite name=coin> {value}";
        }
    }

    public int total
    {
        get => TQGameSettings.instance.coins;
        set
        {
            TQGameSettings.instance.coins = value;
            totalLabel.text = $"TOTAL: <sprite name=coin> {value}";
        }
    }

    public void Appear()
    {
        curPrice = TQGameSettings.instance.RevivePrice;
        total = TQGameSettings.instance.coins;
        Panel.Appear(null);
    }

    [Callable]
    public void onCoins()
    {
        if (!Panel.IsShown) // a second tap of the same hand
            return;

        if (total < curPrice)
        {
            totalLabel.Object.Get<Animator>()!.Fire("trigger");
            TQSoundManager.instance.Play("refused");
            TQHapticPlugin.instance.ImpactFeedback(TQHapticImpactFeedbackStyle.Light);
            return;
        }

        // Nothing is paid where nobody can stand up again.
        if (!TQGameManager.instance.Revive())
            return;

        total -= curPrice;
        TQGameSettings.instance.reviveCount++;
        Panel.Disappear(null);
    }

    /// <summary>There are no advertisements.</summary>
    [Callable]
    public void onRewardAd() { }

    /// <summary>To the other ways on.</summary>
    [Callable]
    public void GoBack() => PointerIsOutSide();

    protected override void PointerIsOutSide()
    {
        Panel.DissappearWithoutResume(null);
        Run.Root.Find("GameOver")?.Get<TQGameOver>()?.OnGameOver();
    }
}

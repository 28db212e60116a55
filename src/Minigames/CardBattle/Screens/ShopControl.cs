/*
 * Sells upgrades for coins: UpgradeHp and UpgradeAtk let TryPay take the price, then hand Keep a
 * save with the larger bonus, which it stores and writes out. Prices are not saved but derived
 * from the bonuses bought so far. The price setters also pick the button art from the coins left,
 * so both must run again after a purchase, even for the ware whose price stays the same.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>Sells hit points and strength. Each piece costs more than the last one.</summary>
public sealed class ShopControl : Component
{
    private const int HpStep = 5;
    private const int HpPrice = 3;
    private const int AtkStep = 3;

    public required Art sprButtonHp_CanBuy;
    public required Art sprButtonHp_CanNotBuy;
    public required Art sprButtonAtk_CanBuy;
    public required Art sprButtonAtk_CanNotBuy;
    public required Label tAtkPrice;
    public required Label tHpPrice;
    public required Button bHpImage;
    public required Button bAtkImage;
    public required DropPanel panel;

    public bool CanBuy => dataSave.coin >= Math.Min(hpPrice, atkPrice);

    public int atkPrice
    {
        get;
        private set
        {
            field = value;
            tAtkPrice.text = $"$ {value}";
            bAtkImage.art = dataSave.coin < value ? sprButtonAtk_CanNotBuy : sprButtonAtk_CanBuy;
        }
    }

    public int hpPrice
    {
        get;
        private set
        {
            field = value;
            tHpPrice.text = $"$ {value}";
            bHpImage.art = dataSave.coin < value ? sprButtonHp_CanNotBuy : sprButtonHp_CanBuy;
        }
    }

    [Callable]
    public void UpgradeHp()
    {
        // The copy is made only after TryPay has lowered the coins, so it carries the reduced
        // amount.
        if (TryPay(hpPrice, bHpImage))
            Keep(dataSave with { hpAdd = dataSave.hpAdd + HpStep });
    }

    [Callable]
    public void UpgradeAtk()
    {
        if (TryPay(atkPrice, bAtkImage))
            Keep(dataSave with { atkAdd = dataSave.atkAdd + AtkStep });
    }

    [Callable]
    public void Close()
    {
        if (panel.TryClose(() => Object.Shown = false))
            gameState = GameState.SELECT_LEVEL;
    }

    protected override void OnCreated() => SetPrices();

    protected override void OnEnabled()
    {
        gameState = GameState.SHOPPING;
        panel.Open();
    }

    private void SetPrices()
    {
        // Whole steps bought set the price: hpAdd 10 gives 10 / 5 * 3 + 3 = 9, and atkAdd 6 gives
        // 6 / 3 + 1 = 3.
        hpPrice = dataSave.hpAdd / HpStep * HpPrice + HpPrice;
        atkPrice = dataSave.atkAdd / AtkStep + 1;
    }

    private bool TryPay(int price, Button ware)
    {
        if (dataSave.coin < price)
        {
            ware.Object.ShakeTurn(4, 0.3);
            return false;
        }

        AudioManager.instance.PlaySound(AudioClipType.shop);
        dataSave.coin -= price;
        ware.Object.CompleteTweens();
        ware.Object.TweenScale(1.1f, 0.12).Yoyo(2);
        return true;
    }

    private void Keep(DataSaveModule bought)
    {
        // The new save must be in place first, as SetPrices reads its bonuses and coins.
        dataSave = bought;
        SetPrices();
        SelectLevelControl.instance.UpdateCoinText();
        SaveData();
    }
}

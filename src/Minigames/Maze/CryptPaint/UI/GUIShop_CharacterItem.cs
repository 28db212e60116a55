/*
 * Shows one hero's picture, name and price, and turns button presses into callbacks with his id.
 * Configure must come first, since Id and ComparePrice read the data it stores. The card decides
 * nothing about a purchase itself: that is left to the callbacks, and a new state comes in through
 * UpdateState.
 */
using Mirewold.CryptPaint.Players;

namespace Mirewold.CryptPaint.UI;

public enum GUIShop_CharacterState { NOT_BOUGHT_YET, BOUGHT_NOT_SELECT, BOUGHT_SELECTED }

/// <summary>The card of one hero.</summary>
public sealed class GUIShop_CharacterItem : BaseBehaviour
{
    public required Image m_Display;
    public required Label m_NameText;
    public required GameObject m_BuyButtonObject;
    public required GameObject m_SelectButtonObject;
    public required GameObject m_SelectedObject;
    public required Label m_PriceText;

    /// <summary>Lies over the price tag while the coins don't reach.</summary>
    public required GameObject m_TooDear;

    private PlayerThemeData m_Data = null!;
    private Action<int>? m_OnPressedBuy;
    private Action<int>? m_OnPressedSelect;

    public int Id => m_Data.id;

    public void Configure(PlayerThemeData data, GUIShop_CharacterState state, Action<int> onPressedBuy, Action<int> onPressedSelect)
    {
        (m_Data, m_OnPressedBuy, m_OnPressedSelect) = (data, onPressedBuy, onPressedSelect);
        UpdateState(state);
        m_Display.art = data.idleAnimation[0];
        m_NameText.text = data.name;
        m_PriceText.text = $"{data.coinPrice}";
    }

    /// <summary>
    /// The three tests exclude each other, so each named state shows exactly one of the objects.
    /// </summary>
    public void UpdateState(GUIShop_CharacterState state)
    {
        m_BuyButtonObject.Shown = state == GUIShop_CharacterState.NOT_BOUGHT_YET;
        m_SelectButtonObject.Shown = state == GUIShop_CharacterState.BOUGHT_NOT_SELECT;
        m_SelectedObject.Shown = state == GUIShop_CharacterState.BOUGHT_SELECTED;
    }

    /// <summary>
    /// Equal is enough: at a price of 50 the mark shows with 49 coins and goes with 50.
    /// </summary>
    public void ComparePrice(int coins) => m_TooDear.Shown = coins < m_Data.coinPrice;

    [Callable]
    public void Buy()
    {
        SoundManager.Instance.PlayClick();
        // Without a callback only the click is heard.
        m_OnPressedBuy?.Invoke(Id);
    }

    [Callable]
    public void Select()
    {
        SoundManager.Instance.PlayClick();
        m_OnPressedSelect?.Invoke(Id);
    }
}

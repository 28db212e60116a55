/*
 * Sells heroes for coins and lets the player choose among those he owns. Configure must run first:
 * it reads the owned ids, gives each theme a card and marks the cards he can't afford. The cards
 * report presses through two callbacks. Buying stores the id and then takes the same path as
 * selecting, which updates the cards and has the GameManager change the hero's theme. Owned ids
 * and selection live in Run.Preferences, the coins in Purse.
 */
using System.Globalization;
using Mirewold.CryptPaint.Players;

namespace Mirewold.CryptPaint.UI;

/// <summary>Heroes for coins.</summary>
public sealed class GUIShop : GUIPopup
{
    public required Label m_TotalCoinText;
    public required GUIShop_TabItem m_CharacterTab;

    /// <summary>The list of heroes.</summary>
    public required GameObject m_CharacterContainerObject;

    /// <summary>Holds a card for each hero. Where there are too few, the first is copied.</summary>
    public required GameObject m_CharacterContentTrans;

    public required PlayerThemeConfigures m_PlayerConfigures;

    private readonly List<int> m_BoughtPlayerIds = [];
    private readonly List<GUIShop_CharacterItem> m_CharacterItems = [];

    // All profiles share their heroes.
    private int Selected
    {
        get => Run.Preferences.GetInt(Consts.PREFS_SELECTED_PLAYER_ID);
        set => Run.Preferences.Set(Consts.PREFS_SELECTED_PLAYER_ID, value);
    }

    public override void Configure()
    {
        base.Configure();
        ReadBoughtPlayerIds();
        ListCharacters();
        ShowCharacters();
        CountCoins();
    }

    public override void Show()
    {
        CountCoins(); // a revive may have cost some
        base.Show();
    }

    [Callable]
    public void Hide() => TryHide(() => GameManager.Instance.EnablePlay(true));

    [Callable]
    public void SwitchTabCharacter()
    {
        SoundManager.Instance.PlayClick();
        ShowCharacters();
    }

    private void ShowCharacters()
    {
        m_CharacterTab.Configure(hasPressed: true);
        m_CharacterContainerObject.Shown = true;
    }

    private void CountCoins()
    {
        m_TotalCoinText.text = $"{Purse.Instance.Coins}";
        // Cards beyond the number of themes are not configured here and have no price to compare.
        foreach (var item in m_CharacterItems.Take(m_PlayerConfigures.datas.Count))
            item.ComparePrice(Purse.Instance.Coins);
    }

    private void ReadBoughtPlayerIds()
    {
        m_BoughtPlayerIds.Clear();
        // Id 0 is the default, so it counts as owned before anything is bought. Pieces that are no
        // number are skipped: "0,3,x" gives 0 and 3.
        foreach (var id in Run.Preferences.GetText(Consts.PREFS_BOUGHT_PLAYER_IDS, "0").Split(','))
            if (int.TryParse(id, CultureInfo.InvariantCulture, out var number))
                m_BoughtPlayerIds.Add(number);
    }

    private void ListCharacters()
    {
        m_CharacterItems.Clear();
        foreach (var child in m_CharacterContentTrans.Children)
            if (child.Get<GUIShop_CharacterItem>() is { } item)
                m_CharacterItems.Add(item);

        var themes = m_PlayerConfigures.datas;
        for (var i = 0; i < themes.Count; i++)
        {
            // Needs at least one card in the container to copy. With 1 card and 3 themes, i = 1
            // and i = 2 each meet the current count and add a copy.
            if (i == m_CharacterItems.Count)
                m_CharacterItems.Add(m_CharacterItems[0].Object.Copy(m_CharacterContentTrans).Get<GUIShop_CharacterItem>()!);
            m_CharacterItems[i].Configure(themes[i], StateOf(themes[i].id), HandlePressedBuyCharacter, HandlePressedSelectCharacter);
        }
    }

    /// <summary>
    /// The selection is tested first, so the selected hero counts as bought even if his id is not
    /// in the list.
    /// </summary>
    private GUIShop_CharacterState StateOf(int id) =>
        id == Selected ? GUIShop_CharacterState.BOUGHT_SELECTED
        : m_BoughtPlayerIds.Contains(id) ? GUIShop_CharacterState.BOUGHT_NOT_SELECT
        : GUIShop_CharacterState.NOT_BOUGHT_YET;

    private void HandlePressedBuyCharacter(int characterId)
    {
        var theme = m_PlayerConfigures.GetThemeById(characterId);
        if (Purse.Instance.Coins < theme.coinPrice)
            return;

        if (!m_BoughtPlayerIds.Contains(characterId))
            m_BoughtPlayerIds.Add(characterId);
        Run.Preferences.Set(Consts.PREFS_BOUGHT_PLAYER_IDS, string.Join(",", m_BoughtPlayerIds));
        HandlePressedSelectCharacter(characterId);
        Purse.Instance.Coins -= theme.coinPrice;
        PrefsUtils.Save();
        // Comes last, so that prices are compared with the lowered sum: 120 coins less a price of
        // 100 leave 20, and heroes dearer than 20 are marked.
        CountCoins();
    }

    private void HandlePressedSelectCharacter(int characterId)
    {
        Selected = characterId;
        // The hero chosen before has to lose his mark too, so each card in use gets its state
        // anew.
        for (var i = 0; i < m_PlayerConfigures.datas.Count; i++)
            m_CharacterItems[i].UpdateState(StateOf(m_CharacterItems[i].Id));
        GameManager.Instance.UpdatePlayerTheme();
    }
}

namespace Mirewold.CryptPaint.UI;

/// <summary>Switches for sound and music, and the way to the terms and to the store.</summary>
public sealed class GUISettings : GUIPopup
{
    public required Image m_SoundImage;
    public required Image m_MusicImage;

    /// <summary>Shown when a switch is off.</summary>
    public required Art m_XSprite;

    /// <summary>Shown when it is on.</summary>
    public required Art m_TickSprite;

    /// <summary>Leads to the terms, and is only there if they have an address.</summary>
    public required GameObject m_PolicyButton;

    public string m_PolicyAddress = "";

    /// <summary>Leads to the game's page in the store, and is only there if it has an address.</summary>
    public required GameObject m_RatingButton;

    public string m_RatingAddress = "";

    private static SoundManager Sound => SoundManager.Instance;

    public override void Configure()
    {
        base.Configure();
        m_PolicyButton.Shown = m_PolicyAddress != "";
        m_RatingButton.Shown = m_RatingAddress != "";
        Refresh();
    }

    [Callable]
    public void Close() => TryHide(() => GameManager.Instance.EnablePlay(true));

    [Callable]
    public void SwitchSound()
    {
        Sound.PlayClick();
        Sound.SwitchSound();
        Refresh();
    }

    [Callable]
    public void SwitchMusic()
    {
        Sound.PlayClick();
        Sound.SwitchMusic();
        Refresh();
    }

    [Callable]
    public void OpenPolicy() => OpenPage(m_PolicyAddress);

    [Callable]
    public void OpenRating() => OpenPage(m_RatingAddress);

    /// <summary>Over this panel: play stays off until this one is closed, too.</summary>
    [Callable]
    public void OpenHelp()
    {
        if (!IsOpen)
            return; // it is just going

        Sound.PlayClick();
        Run.Newest<GUIHelp>()!.Explain();
    }

    private void OpenPage(string address)
    {
        Sound.PlayClick();
        Run.OpenPage(address);
    }

    private void Refresh()
    {
        m_SoundImage.art = Sound.IsSoundOn() ? m_TickSprite : m_XSprite;
        m_MusicImage.art = Sound.IsMusicOn() ? m_TickSprite : m_XSprite;
    }
}

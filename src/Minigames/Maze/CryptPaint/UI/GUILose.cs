namespace Mirewold.CryptPaint.UI;

/// <summary>Offers to go on for some coins, as long as the petals last.</summary>
public sealed class GUILose : GUIPopup
{
    private const int Cost = 5;
    private const double FirstWait = 0.8;
    private const int Seconds = 7;

    public required Label m_CurrentCoinText;
    public required Label m_CostToContinueText;

    /// <summary>Can be used by whoever has the coins.</summary>
    public required Button m_ContinueButton;

    public required Label m_WatchToContinueText;

    /// <summary>He who would go on.</summary>
    public required Image m_Hero;

    /// <summary>The seconds that are left.</summary>
    public required Label m_ProgressText;

    /// <summary>One falls in each second.</summary>
    public List<GameObject> m_Petals = [];

    /// <summary>Reads the question as it comes. The petals wait for it.</summary>
    public required TextToSpeechButton m_Ear;

    public override void Configure()
    {
        base.Configure();
        Panel.brightenTime = 0.3;
    }

    public override void Show()
    {
        base.Show();
        m_Hero.art = GameManager.Instance.playerThemeConfigures.Chosen.idleAnimation[0];
        m_WatchToContinueText.text = " ";
        m_CostToContinueText.text = $"{Cost}";
        m_CurrentCoinText.text = $"{Purse.Instance.Coins}";
        m_ContinueButton.isInteractive = Purse.Instance.Coins >= Cost;
        ShowSeconds(Seconds);
        m_Ear.ReadUnasked();
        Start(CountDown());
    }

    [Callable]
    public void BuyToContinue()
    {
        if (!IsOpen)
            return;

        SoundManager.Instance.PlayRescueYes();
        if (!Purse.Instance.TryPay(Cost))
        {
            Logger.e("User has not enough money!");
            return;
        }

        PrefsUtils.Save();
        Leave(GameManager.Instance.Continue);
    }

    [Callable]
    public void WatchToContinue() => SoundManager.Instance.PlayRescueYes();

    /// <summary>Who has watched goes on, whether it was to the end or not.</summary>
    public void HandleOnWatchVideoReward(bool succeed) => Leave(GameManager.Instance.Continue);

    [Callable]
    public void Close() => Leave(GameManager.Instance.RestartLevel);

    protected override void PlayHideSound() => SoundManager.Instance.PlayRescueNo();

    private void Leave(Action then)
    {
        if (TryHide(then))
            Stop(nameof(CountDown));
    }

    private IEnumerator<Wait> CountDown()
    {
        yield return Wait.Seconds(FirstWait);

        for (var left = (double)Seconds; left > 0; left -= TextToSpeechManager.Instance.IsReading ? 0 : Run.Clock.FrameTime)
        {
            ShowSeconds((int)left);
            yield return Wait.Frame;
        }

        ShowSeconds(0);
        Close();
    }

    private void ShowSeconds(int seconds)
    {
        m_ProgressText.text = $"{seconds}s";
        for (var i = 0; i < m_Petals.Count; i++)
            m_Petals[i].Shown = i < seconds;
    }
}

namespace Mirewold.CryptPaint.UI;

/// <summary>All painted! One tap anywhere leads on, as soon as the child has seen it.</summary>
public sealed class GUIWin : BaseBehaviour
{
    private const float FirstSize = 0.5f;
    private const double GrowTime = 0.5;

    // One more swipe often follows the last one. It is no tap.
    private const double DeafTime = 0.8;

    public required GameObject m_Container;

    /// <summary>The hero who has done it.</summary>
    public required Image m_Hero;

    public required Label m_CoinText;

    /// <summary>Tells that a tap leads on.</summary>
    public required GameObject m_Invitation;

    /// <summary>A tick for each stage of the level.</summary>
    public List<GameObject> m_Stages = [];

    private bool m_ListeningForTapping;

    public void Configure() => Hide();

    /// <param name="stages">How many of the level are done.</param>
    public void Show(int stages)
    {
        m_Hero.art = GameManager.Instance.playerThemeConfigures.Chosen.idleAnimation[0];
        m_CoinText.text = $"+ {Purse.Instance.Kept}";
        for (var i = 0; i < m_Stages.Count; i++)
            m_Stages[i].Shown = i < stages;
        m_Container.Shown = true;
        Start(Listen());
        m_Hero.Object.Scale = new Vector3(FirstSize);
        m_Hero.Object.TweenScale(1, GrowTime).Eased(Ease.OutElastic);
    }

    public void Hide() => m_Container.Shown = m_Invitation.Shown = m_ListeningForTapping = false;

    protected override void OnFrame()
    {
        if (!m_ListeningForTapping || !Run.Input.IsPressed || !IsOnIt(Run.Input.Leader!))
            return;

        m_ListeningForTapping = false;
        GameManager.Instance.NextLevel();
    }

    // Not on the way home, nor on the question that follows: both lie above it.
    private bool IsOnIt(Touch touch) => Run.Pointing.HolderOf(touch.Finger).IsPartOf(m_Container);

    private IEnumerator<Wait> Listen()
    {
        yield return Wait.Seconds(DeafTime);
        m_Invitation.Shown = m_ListeningForTapping = true;
    }
}

/*
 * Keeps count of found words that are not on the board and pays coins once there are enough.
 * TakeIntoJar raises the counts at once, and Arrive lets the picture follow when the petals have
 * landed. The card opens through ExtraButtonClicked and pays through ClaimBonus, which also makes
 * the next jar larger. What is drawn comes from the counts in GlobalVariables, so they must change
 * before ShowPetals or ShowProgress is called.
 */
namespace Lumenwise.Minigames.WordWheel.Board;

// The jar for all words that are not on the board.
public sealed partial class GameplayManager
{
    // In game seconds.
    private const double FlightTime = 0.95;
    /// <summary>
    /// Counted from the start of the flight: Arrive waits 0.95, then the remaining 0.65.
    /// </summary>
    private const double BeforeOpen = 1.6;

    /// <summary>
    /// Each claim raises the next goal by two words and its pay by five coins.
    /// </summary>
    private const int MoreWords = 2;
    private const int MoreCoins = 5;

    /// <summary>Its first child moves.</summary>
    public required GameObject extraWordButton;

    /// <summary>The petals into which a word falls, on their way into the jar.</summary>
    public required Animator wordIntoCookieJarAnimator;

    public required GameObject extraWordsPopup;

    /// <summary>The one beside the wheel, and the one on its card. The more words, the more petals lie in them.</summary>
    public List<GameObject> jars = [];

    /// <summary>
    /// The count can pass the goal, since words still fall into a full jar.
    /// </summary>
    private static bool IsJarFull => GlobalVariables.bonusWordsCollected >= GlobalVariables.bonusWordsRequired;

    private Animator Jar => extraWordButton.Children[0].Get<Animator>()!;

    [Callable]
    public void ExtraButtonClicked()
    {
        if (gameFinished)
            return;

        // Filled in before it opens, so the card never shows old numbers.
        ShowProgress();
        Open(extraWordsPopup);
    }

    [Callable]
    public void ClaimBonus()
    {
        if (!IsJarFull)
            return;

        // Read before the amount is raised below, so the label names what was really paid.
        var paid = GlobalVariables.bonusCoinsAmount;
        GlobalVariables.globalVariables.AddCoins(paid);
        extraWordsPopup.Find("CoinsParticle")!.Get<Particles>()!.Play();
        extraWordsPopup.Find("AddCoinsHolder/TextCoinsNumber")!.Get<Label>()!.text = $"+{paid}";
        extraWordsPopup.Find("AddCoinsHolder")!.Get<Animator>()!.Play("AddCoinsAnimation", anew: true);
        GlobalVariables.bonusWordsRequired += MoreWords;
        // Both go to zero together, or Leave would later take back words that have already been
        // paid for.
        GlobalVariables.bonusWordsCollected = bonusWordsCollecedOnThisLevel = 0;
        GlobalVariables.bonusCoinsAmount += MoreCoins;
        GlobalVariables.KeepJar();
        ShowProgress();
        ShowPetals();
        Jar.Play("ExtraWordsJarIdleAnimation");
        Play(sounds => sounds.claimExtraCoins);
    }

    [Callable]
    public void CloseBonusCoinsPopup() => Close(extraWordsPopup);

    /// <summary>A word that is not on the board.</summary>
    internal void TakeIntoJar()
    {
        GlobalVariables.bonusWordsCollected++;
        bonusWordsCollecedOnThisLevel++;
        Start(Arrive());
        wordIntoCookieJarAnimator.Play("ExtraWordFound", anew: true);
        Jar.Play("JarExtraWord", anew: true);
    }

    private void ShowPetals()
    {
        // Rounds up: 3 of 10 words with 8 petals gives 2.4, so petals 0, 1 and 2 are shown.
        var share = (float)GlobalVariables.bonusWordsCollected / GlobalVariables.bonusWordsRequired;
        foreach (var jar in jars)
        {
            var petals = jar.Children.Where(part => part.Name.StartsWith("InJar", StringComparison.Ordinal)).ToList();
            for (var i = 0; i < petals.Count; i++)
                petals[i].Shown = i < share * petals.Count;
        }
    }

    private void ShowJar()
    {
        ShowPetals();
        if (IsJarFull)
            Jar.Play("ExtraWordsJarOpenAnimation");
    }

    /// <summary>
    /// Looks at the counts only after each wait, so a jar that was claimed meanwhile stays closed.
    /// </summary>
    private IEnumerator<Wait> Arrive()
    {
        yield return Wait.Seconds(FlightTime);
        ShowPetals();
        yield return Wait.Seconds(BeforeOpen - FlightTime);
        if (IsJarFull)
            Jar.Play("ExtraWordsJarOpenAnimation");
    }

    private void ShowProgress()
    {
        var (collected, required) = (GlobalVariables.bonusWordsCollected, GlobalVariables.bonusWordsRequired);
        var progress = extraWordsPopup.Find("AnimationHolder/ProgressBarHolder/AnimationHolder/ProgressHolder")!;
        extraWordsPopup.Find("AnimationHolder/BtnClaim")!.Shown = IsJarFull;
        progress.Find("Text")!.Shown = extraWordsPopup.Find("JarHelp")!.Shown = !IsJarFull;
        progress.Find("Text")!.Get<Label>()!.text = $"{collected}/{required}";
        // Capped, since 12 words of 10 would fill 1.2 of the bar.
        progress.Find("ProgressSprite")!.Get<Image>()!.fill = Math.Min(1, (float)collected / required);
    }
}

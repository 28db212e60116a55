/*
 * Runs a level from its start to the next scene. OnCreated resets the lock and sets the music,
 * then OnFirstFrame loads the level, builds rows and wheel and starts the help. The shared flag
 * gameFinished is the lock for hints, shuffling and panels: Open and the timed steps set it, and
 * whoever sets it must clear it again unless the level is over. LevelFinished books coins and
 * progress before its card appears, and from there GoOn leads to the next level. Leave goes to the
 * main scene and takes back unsaved jar words.
 */
using Lumenwise.Game.MinigameHost.Rewards;

namespace Lumenwise.Minigames.WordWheel.Board;

/// <summary>A level from its first letter to its last word: what it shows, what a hint costs, what is won, and the ways on.</summary>
public sealed partial class GameplayManager : Component
{
    // In game seconds.
    private const double CurtainTime = 0.2;
    private const double BonusLetterTime = 1;
    /// <summary>
    /// GoOn uses it too, as the pause after a count that was cut short.
    /// </summary>
    private const double BeforeSwap = 0.4;
    private const double AfterSwap = 0.6;
    private const double BeforeWon = 0.7;
    private const double BeforeStars = 0.2;
    private const double StarsTime = 1.4;
    private const double LeaveTime = 0.1;

    /// <summary>
    /// Both picks can be the same letter, so this is the largest number of exchanges.
    /// </summary>
    private const int Swaps = 4;

    private static readonly PerVisit<bool> finished = new();
    private static readonly PerVisit<bool> bonus = new();

    // What the level holds.
    public List<string> targetWords = [];
    /// <summary>
    /// Bonus letters are added only once they have joined the wheel.
    /// </summary>
    public List<string> offeredLetters = [];
    public List<string> offeredBonusLetters = [];
    public List<string> additionalWords = [];
    public List<string> solvedWords = [];

    /// <summary>
    /// Words put into the jar since the level began. Leave subtracts them; Finish and ClaimBonus
    /// set them to zero.
    /// </summary>
    public int bonusWordsCollecedOnThisLevel;

    /// <summary>"a" to "z".</summary>
    public List<Art> lettersSprites = [];

    public required LoadingCurtain loadingHolder;

    /// <summary>Swallows taps while the game goes on to another scene.</summary>
    public required GameObject clicksBlocker;

    public required MenuManager menuManager;
    public required GameObject pausePopup;
    public required GameObject shopMenu;
    public required GameObject levelFinishedPopup;
    public required Label levelNameAndNumber;
    public required Label coinsWon;
    public required Label starText;
    public required Image dish;

    /// <summary>Leads on from the card of a solved level.</summary>
    public required Button nextButton;

    /// <summary>Over the switch while it is off.</summary>
    public required GameObject soundOffImageHolder;

    /// <summary>
    /// Kept so that GoOn can stop it. It stays null when a level is solved that was not the newest
    /// one.
    /// </summary>
    private Step? countUp;

    public static GameplayManager gameplayManager => GameplayManager.Instance;

    /// <summary>Nobody can play at this moment: a panel is open, letters are on their way, or the level is solved.</summary>
    public static ref bool gameFinished => ref finished.Value;

    /// <summary>Some words are solved from the start, and one more letter joins the wheel.</summary>
    public static ref bool isBonus => ref bonus.Value;

    /// <summary>
    /// True only while CountUp is running; GoOn then has to end the count itself.
    /// </summary>
    public bool addingStars { get; private set; }

    [Callable]
    public void ShowHint()
    {
        if (gameFinished)
            return;

        // Asked before looking for cells, so too few coins lead to the shop even when nothing is
        // left to show.
        if (GlobalVariables.coins < GlobalVariables.hintCost)
        {
            OpenShop();
            return;
        }

        var hidden = FindHidden();
        if (hidden.Count == 0)
            return;

        // The cell leaves the state "Empty", so FindHidden does not offer it again. Coins are
        // taken only now that there is a cell to show.
        Run.Random.Pick(hidden).Play("Hinted");
        GlobalVariables.globalVariables.AddCoins(-GlobalVariables.hintCost);
        Play(sounds => sounds.hint);
    }

    [Callable]
    public void ShuffleLetters()
    {
        // Shuffle clears the lock when it ends, so starting it under an open panel would let play
        // go on beneath.
        if (!gameFinished)
            Start(Shuffle());
    }

    [Callable]
    public void PauseGame() => Open(pausePopup);

    [Callable]
    public void ContinueGame() => Close(pausePopup);

    [Callable]
    public void OpenShop() => Open(shopMenu);

    [Callable]
    public void CloseShop() => Close(shopMenu);

    [Callable]
    public void NextLevelPressed() => Start(GoOn());

    /// <summary>To the list of levels.</summary>
    [Callable]
    public void HomeButtonClicked() => Start(Leave());

    /// <summary>To the first screen.</summary>
    [Callable]
    public void MenuButtonClicked()
    {
        (GlobalVariables.backFromGameplay, GlobalVariables.playLastLevel) = (false, true);
        Start(Leave());
    }

    [Callable]
    public void PlayButtonClickSound() => Play(sounds => sounds.buttonClick);

    [Callable]
    public void ToggleSound()
    {
        SoundManager.Instance.SwitchAll();
        soundOffImageHolder.Shown = SoundManager.musicOn == 0;
        if (SoundManager.musicOn == 1)
            SoundManager.Instance.Play_GameplayMusic();
    }

    /// <summary>All words are found.</summary>
    public void LevelFinished() => Start(Finish());

    protected override void OnCreated()
    {
        // The flag outlives the scene: a level left from its pause panel would otherwise leave the
        // next one locked.
        gameFinished = false;
        // Read before the lines below set it, so a start with both flags off has no curtain, while
        // later ones have.
        if (GlobalVariables.playLoadingDepartAtTheBegining)
            Start(RaiseCurtain());
        if (!GlobalVariables.backFromGameplay)
            GlobalVariables.playLoadingDepartAtTheBegining = GlobalVariables.backFromGameplay = true;
        SoundManager.Instance.Stop_MenuMusic();
        SoundManager.Instance.Play_GameplayMusic();
        Run.Preferences.Set("playcounts", Run.Preferences.GetInt("playcounts") + 1);
        soundOffImageHolder.Shown = SoundManager.musicOn == 0;
    }

    protected override void OnFirstFrame()
    {
        var levels = LevelsParser.levelParser;
        // Cleared before the level is loaded, because rows, wheel and the arrival of bonus letters
        // all depend on it.
        isBonus = false;
        levels.SetLevelParameters();
        levelNameAndNumber.text = $"{levels.WorldTitle} - {LevelsParser.selectedLevel + 1}";
        dish.art = levels.DishOf(LevelsParser.selectedPack, LevelsParser.selectedWorld);
        ShowJar();
        CreateTargetWords();
        CreateOfferedLetters();
        if (isBonus)
            Start(BringBonusLetters());
        // Last, since the helper searches the rows and the wheel that were just filled.
        ShowWay();
    }

    internal static void Play(Func<SoundManager, Source> sound) => SoundManager.Instance.Play_Sound(sound(SoundManager.Instance));

    /// <summary>The cells that a hint can show.</summary>
    private List<Animator> FindHidden() => [.. rows.Where(row => !row.wordSolved && row.word != "").SelectMany(row => row.Cells).Where(cell => cell.State == "Empty")];

    private void Open(GameObject popup)
    {
        // One panel at a time: while the lock is set, a second one is ignored.
        if (gameFinished)
            return;

        gameFinished = true;
        menuManager.ShowPopUpMenu(popup);
    }

    private void Close(GameObject popup)
    {
        menuManager.ClosePopUpMenu(popup);
        gameFinished = false;
    }

    private IEnumerator<Wait> RaiseCurtain()
    {
        gameFinished = true;
        yield return Start(loadingHolder.Depart(CurtainTime));
        // In a bonus level BringBonusLetters lifts the lock, once its letters have arrived.
        if (!isBonus)
            gameFinished = false;
    }

    private IEnumerator<Wait> BringBonusLetters()
    {
        gameFinished = true;
        yield return Wait.Seconds(BonusLetterTime);
        // Bonus letters were put on the wheel last, so they are counted from its end: with 6
        // letters and 1 bonus letter, only index 5 joins.
        for (var i = wheel.Count - 1; i >= wheel.Count - offeredBonusLetters.Count; i--)
            wheel[i].Join();
        offeredLetters.AddRange(offeredBonusLetters);
        yield return Wait.Seconds(BonusLetterTime);
        gameFinished = false;
    }

    private IEnumerator<Wait> Shuffle()
    {
        gameFinished = true;
        Play(sounds => sounds.shuffle);
        foreach (var letter in wheel)
            letter.Shuffle();
        // The letters change places while the animation is under way. Tiles and their order in the
        // wheel stay; only what they show is exchanged.
        yield return Wait.Seconds(BeforeSwap);
        for (var i = 0; i < Swaps; i++)
        {
            var (one, other) = (Run.Random.Pick(wheel), Run.Random.Pick(wheel));
            (one.letter, other.letter) = (other.letter, one.letter);
        }

        yield return Wait.Seconds(AfterSwap);
        gameFinished = false;
    }

    private IEnumerator<Wait> Finish()
    {
        gameFinished = true;
        // Both are taken before CheckIfLastLevelWasFinished, so that the count begins with the
        // stars from before this level.
        var (before, isNew) = (GlobalVariables.stars, LevelsParser.Selected == LevelsParser.levelParser.Frontier);
        Run.Newest<SaveAndLoad>()?.Enabled = false; // a gift for these stars comes after them
        // One coin for each word to be found, also when the level had been solved before.
        GlobalVariables.globalVariables.AddCoins(targetWords.Count);
        Run.Preferences.Set("BonusWordsCollected", GlobalVariables.bonusWordsCollected);
        bonusWordsCollecedOnThisLevel = 0; // they are kept now
        LevelsParser.levelParser.CheckIfLastLevelWasFinished();
        // Saved before the first wait, so whoever leaves during the card keeps what was won.
        Run.Preferences.Save();
        yield return Wait.Seconds(BeforeWon);

        coinsWon.text = $"+{targetWords.Count}";
        menuManager.ShowPopUpMenu(levelFinishedPopup);
        Play(sounds => sounds.levelFinished);
        levelFinishedPopup.Find("AnimationHolder/StarNumberHolder")!.Shown = isNew;
        if (isNew)
        {
            // From here EndCount switches SaveAndLoad on again, so this method stops early.
            countUp = Start(CountUp(before));
            yield break;
        }

        // As long as the star count would take, 1.6 seconds.
        yield return Wait.Seconds(BeforeStars + StarsTime);
        Run.Newest<SaveAndLoad>()?.Enabled = true;
    }

    private IEnumerator<Wait> CountUp(int before)
    {
        Run.Log.Write($"{before} ----------------------");
        addingStars = true;
        starText.text = $"{before}";
        yield return Wait.Seconds(BeforeStars);
        for (var k = 1; k <= targetWords.Count; k++)
        {
            // The whole count takes the same time however many words there are: 7 words get 0.2
            // seconds each.
            yield return Wait.Seconds(StarsTime / targetWords.Count);
            starText.text = $"{before + k}";
            Play(sounds => k < targetWords.Count ? sounds.buttonClick : sounds.shopItemBought);
        }

        EndCount();
    }

    /// <summary>
    /// Reached when the count runs out or when GoOn cuts it short, so both ways leave the same
    /// state.
    /// </summary>
    private void EndCount()
    {
        addingStars = false;
        Run.Newest<SaveAndLoad>()?.Enabled = true;
        starText.Object.Parent!.Get<Animator>()!.Play("AddStar", anew: true);
    }

    private IEnumerator<Wait> GoOn()
    {
        // Stops a second tap from moving on by two levels.
        nextButton.isInteractive = false;
        clicksBlocker.Shown = true;
        gameFinished = false;
        if (addingStars)
        {
            // Stopped before the final number is written, or its next step would overwrite it.
            countUp?.Stop();
            starText.text = $"{GlobalVariables.stars}";
            EndCount();
            yield return Wait.Seconds(BeforeSwap);
        }

        LevelsParser.levelParser.IncrementLastSelectedLevel();
        yield return Start(LeadTo("Level"));
    }

    // What came into the jar in a level that nobody has solved is taken back.
    private IEnumerator<Wait> Leave()
    {
        // There is no yield here, so this runs as soon as Leave is called. With 7 words in the jar
        // and 3 from this level, 4 remain; a second call subtracts nothing.
        GlobalVariables.bonusWordsCollected = Math.Max(0, GlobalVariables.bonusWordsCollected - bonusWordsCollecedOnThisLevel);
        bonusWordsCollecedOnThisLevel = 0;
        return LeadTo("MainScene");
    }

    private IEnumerator<Wait> LeadTo(string scene)
    {
        clicksBlocker.Shown = true;
        // Makes OnCreated of the next level raise the curtain that comes down here.
        GlobalVariables.playLoadingDepartAtTheBegining = true;
        loadingHolder.Arrive();
        yield return Wait.Seconds(LeaveTime);
        Run.Scenes.Open(scene);
    }
}

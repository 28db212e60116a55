/*
 * Carries the fight of one level, from the rising bar to defeat or victory. While a question is
 * on, OnFrame raises the bar in steps and TakeHit lowers it; an empty bar leads through FallAsleep
 * to the game-over screen, a full one through FightBack and Taunt to the button for the big spell.
 * CompleteSpellCasting then starts CastBigSpell, which goes on to the next level or to the end
 * screen. Each stage is told to the others through CurrentState, while the timed steps run as
 * routines beside OnFrame.
 */
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Arcade;

// The bar rises, thorns lower it, and when it is full Choko fights back.
public sealed partial class SpellArcadeManager
{
    private const float NearlyFull = 0.8f;

    /// <summary>In view points.</summary>
    private const float ArrowAhead = 34;

    // In game seconds.
    private const double TimeToGameOver = 3;
    private const double TimeToTaunt = 0.5;
    private const double TimeOfHit = 0.6;
    private const double TimeBetweenHits = 1;

    /// <summary>Between 0, when he falls asleep, and his full strength.</summary>
    public required Slider healthSlider;

    public required Image healthArrow;
    /// <summary>
    /// Added at each step, not per second: 2.5 every 0.5 seconds makes at most about 5 a second.
    /// </summary>
    public float sliderIncreaseRate = 2.5f;
    public double sliderIncreaseTimer = 0.5;

    /// <summary>Around the bar when it is nearly full.</summary>
    public required GameObject thunderGameobject;

    public required Button castSpellButton;
    public Clip? deathSFX;
    public Clip? charging;
    public Clip? buttonPress;
    public Clip? attack;
    public Clip? allYoursPlanty;
    public Clip? victorySFX;
    public Clip? curtainSFX;

    /// <summary>Heard when all of them bow.</summary>
    public Clip? applause;

    /// <summary>
    /// Game time of the last rise or hit, from which the wait for the next rise is counted.
    /// </summary>
    private double currentTime;
    private bool spellCastSucessfully;

    /// <summary>The bar was full in this level.</summary>
    public bool IsFull => spellCastSucessfully;

    private Source AudioSource => Object.Get<Source>()!;

    /// <summary>The big spell.</summary>
    public void CompleteSpellCasting()
    {
        castSpellButton.Withdraw();
        Play(buttonPress);
        Object.CompleteTweens();
        // Ends the charging sound, which Taunt has set to loop.
        AudioSource.Stop();
        Start(CastBigSpell());
    }

    /// <summary>A thorn has reached him: the bar sinks, and rises a little later.</summary>
    internal void TakeHit()
    {
        healthSlider.Value -= Level.targetHealthLossValue;
        // Starts the wait anew, so frequent hits keep the bar from rising at all.
        currentTime = Run.Clock.GameTime;
        healthArrow.Object.Shown = false;
    }

    protected override void OnFrame()
    {
        if (TextToSpeechManager.Instance.IsReading)
            FallSilent();
        // Reading aloud silences the theatre even without a question; all that follows needs one.
        if (!questionStarted)
            return;

        if (Run.Clock.GameTime > currentTime + sliderIncreaseTimer && healthSlider.Value < healthSlider.max)
        {
            healthSlider.Value += sliderIncreaseRate;
            currentTime = Run.Clock.GameTime;
            // Toggled at each rise, which makes the arrow blink in step with the bar.
            healthArrow.Object.Shown = !healthArrow.Object.Shown;
            // On a bar 400 wide, a share of 0.5 puts the arrow at 234; towards the end it stops at
            // 366, so that it stays within the bar.
            LeadTheWay(healthArrow.Object.Frame!, healthSlider.Object.Frame!.Size.X);
        }

        ShowThunder(healthSlider.Share >= NearlyFull);
        if (healthSlider.Value <= healthSlider.min)
            FallAsleep();
        else if (healthSlider.Value >= healthSlider.max)
            FightBack();
    }

    // It runs ahead of what is full already.
    private void LeadTheWay(Frame arrow, float width) => arrow.At = arrow.At with { X = Math.Min(healthSlider.Share * width + ArrowAhead, width - ArrowAhead) };

    private void ShowThunder(bool isNear)
    {
        // Called on each frame of a question; without this the pulsing would start over every
        // time.
        if (thunderGameobject.Shown == isNear)
            return;

        thunderGameobject.Shown = isNear;
        thunderGameobject.StopTweens();
        // The pulsing may have been stopped halfway, so the size is put back before it starts
        // again.
        thunderGameobject.Scale = Vector3.One;
        if (isNear)
            thunderGameobject.TweenScale(new Vector3(1.15f, 1.15f, 1), 0.4).Yoyo();
    }

    private void FallAsleep()
    {
        gameOver = true;
        CurrentState = SpellArcadeState.Death;
        Start(EndGame());
    }

    private IEnumerator<Wait> EndGame()
    {
        // The question stays in view during this wait.
        yield return Wait.Seconds(TimeToGameOver);
        questionPanel.Object.Shown = false;
        ShowOnly(gameOverScreen);
    }

    private void FightBack()
    {
        spellCastSucessfully = true;
        CurrentState = SpellArcadeState.Showdown;
        Start(Taunt());
    }

    /// <summary>
    /// Four waits of half a second: the panel is back with the success message after 1.5 seconds,
    /// and the button is offered after 2.
    /// </summary>
    private IEnumerator<Wait> Taunt()
    {
        questionPanel.Object.Shown = false;
        yield return Wait.Seconds(TimeToTaunt);
        healthSlider.Object.Shown = false;
        target.Shield(true);
        target.Play("chokoShowdown");
        yield return Wait.Seconds(TimeToTaunt);
        target.Play("ChargeEnable");
        yield return Wait.Seconds(TimeToTaunt);
        (questionText.text, ear.text) = (Level.successMessage, Level.successMessage);
        questionPanel.Object.Shown = true;
        Play(allYoursPlanty);
        yield return Wait.Seconds(TimeToTaunt);
        CurrentState = SpellArcadeState.Taunt;
        target.Play("chokoAttackPrepare");
        castSpellButton.Offer();
        (AudioSource.clip, AudioSource.loop) = (charging, true);
        AudioSource.Play();
        elementsPanel.Shake(new Vector2(3, 2), 10, swings: 100, fades: false).Repeat();
    }

    private IEnumerator<Wait> CastBigSpell()
    {
        // Ends the shaking that Taunt has set to repeat.
        elementsPanel.CompleteTweens();
        questionPanel.Object.Shown = false;
        target.Shield(false);
        target.Play("chokoAttackMotion");
        yield return Wait.Seconds(0.2);
        // Each round strikes both enemies and takes 1.6 seconds, so the two last 3.2.
        for (var round = 0; round < 2; round++)
        {
            Play(attack);
            enemy1.PlayHitSound();
            yield return Wait.Seconds(TimeOfHit);
            Play(attack);
            enemy2.PlayHitSound();
            yield return Wait.Seconds(TimeBetweenHits);
        }

        // A castSpellAnimationTimer of 5 leaves a wait of 3 seconds; at 2 or less there is none,
        // as the wait can't fall below zero.
        yield return Wait.Seconds(Math.Max(0, Game.castSpellAnimationTimer - 2));
        CurrentState = SpellArcadeState.Victory;
        target.Win(SpellArcadeLevelIndex);
        Play(victorySFX);
        Say(victoryVoice);
        elementsPanel.Burst("effect/confetti", new Vector2(0, 130));
        // Raised only after Victory and Win, which need the number of the level just won: HangBell
        // adds one to it by itself.
        SpellArcadeLevelIndex++;
        yield return Wait.Seconds(Game.levelDataResetTimer);
        // Counted from zero: with three levels, the index is 3 after the last victory, and the end
        // screen comes.
        if (SpellArcadeLevelIndex < Game.arcadeLevelData.Count)
            SetLevelData();
        else
            ShowOnly(gameEndScreen);
    }
}

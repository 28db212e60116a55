using Brightfold.Lumenwise.Minigames.Deckvale.Screens;

namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>One battle: three heroes, the monsters of the level one after the other, and a candle that burns down until the monster's turn comes.</summary>
public sealed partial class GameplayControl : Component
{
    private const int StartHp = 20;
    private const int HealedHp = 5;

    // In game seconds.
    private const double RefillTime = 1;
    private const double DespairTime = 1.5;

    private const double ShieldTime = 0.3; // real seconds

    public required Character bunny;
    public required Character wolf;
    public required Character cat;

    public required Label tHp;
    public required Slider hpBar;
    public required Label tMonsterHp;
    public required Slider monsterHpBar;
    public required Label tMonsterTurnCount;

    /// <summary>The candle.</summary>
    public required Animator iMonsterTurnBg;

    /// <summary>The monster's place: it can hardly wait for its turn.</summary>
    public required Animator unrest;

    /// <summary>Heard as the candle gets shorter.</summary>
    public Clip? burnt;

    public required GameObject shield;
    public required Label tShieldLevel;
    public required HpLoseEffect hpLoseEffect;
    public required GameObject heal;
    public required GameObject monsterPos;
    public required Label tLevel;
    public required GameObject winPopup;
    public required GameObject losePopup;
    public required GameObject pausePopup;

    private double? hopelessSince;
    private Step? refill;

    public static GameplayControl instance => Run.Current.Newest<GameplayControl>()!;

    public int round { get; private set; } = 1;
    public MonsterModule? monster { get; private set; }

    /// <summary>With which the heroes began.</summary>
    public static int MostHp => StartHp + dataSave.hpAdd;

    /// <summary>Won or lost: whatever comes too late changes nothing.</summary>
    public static bool IsOver => gameState is GameState.WIN or GameState.LOSE;

    /// <summary>Below 0 the heroes have lost.</summary>
    public int hp
    {
        get;
        set
        {
            field = Math.Max(value, 0);
            Show(tHp, hpBar, field, MostHp);
            if (value < 0)
                Lose();
        }
    }

    /// <summary>With the last one the monster falls asleep.</summary>
    public int monsterHp
    {
        get;
        set
        {
            var wasAwake = field > 0;
            field = Math.Max(value, 0);
            Show(tMonsterHp, monsterHpBar, field, monster?.hp ?? 1);
            if (field > 0 || !wasAwake)
                return;

            AudioManager.instance.PlaySound(AudioClipType.enemy_defeat);
            monster?.characterControl?.Death();
        }
    }

    /// <summary>Turns for which nobody can hurt the heroes.</summary>
    public int playerShieldLevel
    {
        get;
        set
        {
            field = value;
            if (value > 0 && !shield.Shown)
                shield.TweenScale(0, ShieldTime).Inward().Eased(Ease.OutBack).InRealTime();
            shield.Shown = value > 0;
            shield.WorldPosition = bunny.Object.WorldPosition + new Vector3(0.9f, 0.3f, 0);
            tShieldLevel.text = $"{value}";
        }
    }

    /// <summary>Turns until the monster acts. While the battle is on each change is a turn: ice thaws, the shield gets weaker, and at 0 the monster acts.</summary>
    public int turnCount
    {
        get;
        set
        {
            field = value;
            if (gameState == GameState.PLAYING)
            {
                Thaw();
                if (burnt is not null)
                    AudioManager.instance.AS_SOUND.PlayOneShot(burnt);
                Run.Log.Write($"Next turn aaaa {value}");
                if (playerShieldLevel > 0)
                    playerShieldLevel--;
                if (value <= 0)
                {
                    field = 0;
                    RunOut();
                }
                else if (monster is { powerTurn: true } && value < monster.turn && !isLastTurnMatch)
                {
                    Run.Log.Write($"MonsterPowerTurn : {monster.powerTurn}");
                    MonsterAttacks();
                }
            }

            tMonsterTurnCount.text = $"{field}";
            iMonsterTurnBg.Play(field == 1 ? "last" : "burn", anew: true);
            unrest.Play(field == 1 ? "last" : "calm");
        }
    }

    /// <summary>Strikes that the heroes have begun, and that have still to land.</summary>
    internal int Strikes { get; set; }

    public void Heal()
    {
        hp += HealedHp;
        heal.Shown = false;
        heal.Shown = true; // from the start
    }

    public void CreateEnemy()
    {
        var place = $"{currentLevel}mon{round}";
        if (!levelDict.TryGetValue(place, out var id))
        {
            Run.Log.Write($"Khong ton tai {place}");
            GiveUp();
            return;
        }

        if (MonsterModule.TryRead(id) is not { } comer || GameDefine.instance.GetMonsterPrefapByName(comer.spriterName) is not { } template)
        {
            Run.Log.Write($"{place}: there is no monster {id}, or it lacks something.", LogType.Error);
            GiveUp();
            return;
        }

        monster = comer;
        iMonsterTurnBg.Object.Shown = comer.turn > 0;
        monsterHp = comer.hp;
        comer.characterControl = template.Copy(monsterPos, Vector3.Zero).Get<Character>()!;
        comer.characterControl.isMonster = true;
        turnCount = comer.turn;
        comer.characterControl.monster = comer;
    }

    /// <summary>After the last one the level is won.</summary>
    public void NextEnemy()
    {
        if (IsOver)
            return;

        var before = gameState; // it may rest
        gameState = GameState.CHANGING_ENEMY;
        round++;
        if (!HasMonster(round))
        {
            End(GameState.WIN, winPopup);
            return;
        }

        CreateEnemy();
        gameState = before;
    }

    [Callable]
    public void Pause()
    {
        if (!IsOver)
            pausePopup.Shown = true;
    }

    [Callable]
    public void MenuClick() => LoadSceneFading.LoadScene(LoadSceneFading.Levels);

    [Callable]
    public void ReplayClick() => LoadSceneFading.LoadScene(LoadSceneFading.Battle);

    [Callable]
    public void NextClick()
    {
        if (currentLevel < dataSave.levelMax && LoadSceneFading.LoadScene(LoadSceneFading.Battle))
            currentLevel++;
    }

    protected override void OnFirstFrame()
    {
        gameState = GameState.CHANGING_ENEMY;
        AudioManager.instance.PlayMusic(AudioClipType.battle);
        tLevel.text = $"Level {currentLevel}";
        hp = MostHp;
        playerShieldLevel = 0;
        CreateEnemy();
        Start(CreateBoard());
    }

    // Nothing is left that could bring the monster to sleep.
    protected override void OnFrame()
    {
        var isHopeless = gameState == GameState.PLAYING && IsBoardEmpty && Strikes == 0 && monsterHp > 0;
        hopelessSince = isHopeless ? hopelessSince ?? Run.Clock.GameTime : null;
        if (Run.Clock.GameTime > hopelessSince + DespairTime)
            Lose();
    }

    private static bool HasMonster(int round) => levelDict.ContainsKey($"{currentLevel}mon{round}");

    private static void Show(Label number, Slider bar, int value, int most)
    {
        number.text = $"{value}";
        bar.max = most;
        bar.StopTweens();
        bar.TweenNumber(bar.Value, Math.Min(value, most), 0.3, now => bar.Value = now).InRealTime();
    }

    // A last blow that is still on its way takes nothing from a child who has brought everybody to sleep.
    private void Lose()
    {
        if (!IsOver && (monsterHp > 0 || HasMonster(round + 1)))
            End(GameState.LOSE, losePopup);
    }

    // What was on its way decides it also while the game rests.
    private void End(GameState how, GameObject popup)
    {
        gameState = how;
        pausePopup.Get<PausePopupControl>()!.Continue();
        popup.Shown = true;
    }

    // The level can't be played. The way into it may not have ended yet.
    private void GiveUp() => Start(GoBack());

    private static IEnumerator<Wait> GoBack()
    {
        yield return Wait.Until(static () => LoadSceneFading.LoadScene(LoadSceneFading.Levels));
    }

    // Several turns can come in one moment. A candle is out once, until there is a new one. A monster that falls asleep needs none: the next one brings its own.
    private void RunOut()
    {
        if (monster is not { } now || monsterHp <= 0 || refill is { HasEnded: false })
            return;

        if (now.powerTurn && (now.turn != 0 || isLastTurnMatch))
            Start(UseTrick(now));
        else
            MonsterAttacks();
        if (now.turn > 0)
            refill = Start(Refill(now));
    }

    // One that falls asleep has done enough.
    private void MonsterAttacks()
    {
        if (monsterHp > 0)
            monster!.characterControl?.Attack(monster.atk, targetIsMonster: false);
    }

    private IEnumerator<Wait> Refill(MonsterModule now)
    {
        yield return Wait.Seconds(RefillTime);
        if (monster == now)
            turnCount = now.turn;
    }
}

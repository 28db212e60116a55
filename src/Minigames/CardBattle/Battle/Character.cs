/*
 * Acts out one fighter of the battle. Attack starts an animation and, beside it, timed steps that
 * write the result into GameplayControl.instance, whose setters then decide about turns, defeat
 * and sleep. When a monster's life reaches 0, that setter calls Death, and FallAsleep brings the
 * next enemy before this object is destroyed. The waits for blows and sleep are in real seconds,
 * while the way back to idle counts game seconds.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>A hero or a monster: strikes, is hit, falls asleep.</summary>
public sealed class Character : Component
{
    public const string IDLE_ANIMNAME = "idle";
    public const string ATTACK_ANIMNAME = "attack";
    public const string DAMAGE_ANIMNAME = "damage";
    public const string DEATH_ANIMNAME = "death";

    /// <summary>A great monster stamps its foot, half a second after it began, and the cards obey.</summary>
    internal const string Trick = "trick";

    private const string Joy = "hop";

    // In real seconds.
    internal const double HitAfter = 1.4;
    private const double MonsterHitAfter = 0.3;
    private const double TurnAfterHit = 0.5;
    private const double DeathTime = 1;
    private const double CheerAfter = 0.25;
    /// <summary>
    /// Part of HitAfter, not added to it: the missile leaves at 0.95 s and lands at 1.4 s.
    /// </summary>
    private const double ThrowTime = 0.45;
    private const double FlashTime = 0.08;
    private const double EnterTime = 0.6;
    private const double ShakeTime = 0.3;

    // In units.
    private const float ShakeStrength = 0.08f;
    private const float EnterFrom = 3;

    /// <summary>From its soles up, in units.</summary>
    public float middle = 0.6f;

    /// <summary>What it throws.</summary>
    public GameObject? missile;

    /// <summary>Heard when a finger touches it.</summary>
    public Clip? hello;

    /// <summary>A monster comes in from the side.</summary>
    public bool isMonster
    {
        get;
        set
        {
            field = value;
            if (value)
                Object.Find("Look")!.TweenX(EnterFrom, EnterTime).Inward().Eased(Ease.OutBack);
        }
    }

    public MonsterModule? monster { get; set; }
    public Animator animator => Object.Get<Animator>()!;

    public Vector3 Middle => Object.WorldPosition + new Vector3(0, middle, 0);

    public void Attack(int _dmg, bool targetIsMonster)
    {
        PlayAnimation(ATTACK_ANIMNAME);
        Start(targetIsMonster ? HitMonster(_dmg) : HitHeroes(_dmg));
    }

    public void Damage()
    {
        PlayAnimation(DAMAGE_ANIMNAME);
        Object.Get<Figure>()?.Flash(Color.White, FlashTime);
    }

    public void Death()
    {
        PlayAnimation(DEATH_ANIMNAME);
        Start(FallAsleep());
    }

    /// <summary>From its start, then idle again; one that sleeps sleeps on.</summary>
    public void PlayAnimation(string name) => Start(Play(name), anew: true);

    protected override void OnFirstFrame() => PlayAnimation(IDLE_ANIMNAME);

    protected override void OnPress(Touch touch)
    {
        if (TryHop() && hello is not null)
            AudioManager.instance.AS_SOUND.PlayOneShot(hello);
    }

    // For joy, unless there is something else to do.
    private bool TryHop()
    {
        // Only an idle one hops, so a touch neither cuts off a strike nor wakes a sleeper, and the
        // greeting is heard only with a hop.
        if (animator.State != IDLE_ANIMNAME)
            return false;

        PlayAnimation(Joy);
        return true;
    }

    private IEnumerator<Wait> Play(string name)
    {
        animator.Play(name, anew: true);
        // These two stay as they are; a return to idle after death would make a sleeper stand up.
        if (name is IDLE_ANIMNAME or DEATH_ANIMNAME)
            yield break;

        yield return Wait.Seconds(animator.Length);
        animator.Play(IDLE_ANIMNAME);
    }

    private IEnumerator<Wait> HitMonster(int damage)
    {
        var game = GameplayControl.instance;
        // Counted until the very end, also if the monster already sleeps by then: OnFrame takes an
        // empty board for hopeless only when no strike is under way.
        game.Strikes++;
        yield return Wait.RealSeconds(HitAfter - ThrowTime);
        Throw(game.monsterPos.WorldPosition);
        yield return Wait.RealSeconds(ThrowTime);

        // Several can strike at once: the monster sleeps after the first of them that is enough.
        if (game.monsterHp > 0)
        {
            // Before the life is taken, because the setter of monsterHp may start the death
            // animation, which this one would replace.
            game.monster!.characterControl?.Damage();
            game.hpLoseEffect.Object.WorldPosition = game.monsterPos.WorldPosition;
            game.hpLoseEffect.hpLoseValue = damage;
            Run.Log.Write($"Take Damage {damage}");
            game.monsterHp -= damage;
            // Only a monster that is still awake gets its turn nearer: with 5 left, a blow of 7
            // leaves 0, and turnCount stays untouched.
            if (game.monsterHp > 0)
            {
                yield return Wait.RealSeconds(TurnAfterHit);
                // The setter does the rest of a turn: it thaws ice, weakens the shield and may let
                // the monster act.
                game.turnCount--;
                Run.Log.Write("Next turn");
            }
        }

        game.Strikes--;
    }

    private IEnumerator<Wait> HitHeroes(int damage)
    {
        var game = GameplayControl.instance;
        if (monster is not null)
            AudioManager.instance.PlaySound(Enum.Parse<AudioClipType>(monster.audioNam));
        yield return Wait.RealSeconds(MonsterHitAfter);
        // Read when the blow lands. A turn weakens the shield before the monster strikes, so a
        // shield of 2 is at 1 by now and holds, while one of 1 is already gone.
        if (game.playerShieldLevel > 0)
        {
            game.hpLoseEffect.Object.WorldPosition = Object.WorldPosition;
            game.hpLoseEffect.hpLoseValue = damage;
            game.hpLoseEffect.t.text = "Miss";
            game.shield.ShakeScale(new Vector2(ShakeStrength), ShakeTime);
            yield break;
        }

        Run.Stage.MainCamera?.Object.Shake(new Vector2(ShakeStrength, ShakeStrength / 2), ShakeTime, swings: 20);
        game.bunny.Damage();
        game.wolf.Damage();
        game.cat.Damage();
        game.hpLoseEffect.Object.WorldPosition = game.bunny.Object.WorldPosition + new Vector3(0.3f, 0.3f, 0);
        game.hpLoseEffect.hpLoseValue = damage;
        Run.Log.Write($"Take Damage {damage}");
        // The three share one life, so the damage counts once although each of them flinches.
        game.hp -= damage;
    }

    private IEnumerator<Wait> FallAsleep()
    {
        var game = GameplayControl.instance;
        yield return Wait.RealSeconds(CheerAfter);
        game.bunny.TryHop();
        game.cat.TryHop();
        game.wolf.TryHop();
        yield return Wait.RealSeconds(DeathTime - CheerAfter);
        // Brings the next monster, or ends the battle as won if the level has no more; once the
        // battle is over it does nothing.
        game.NextEnemy();
        Object.Destroy();
    }

    private void Throw(Vector3 goal)
    {
        // Without a missile the blow still lands at its usual time, since HitMonster does the
        // waiting.
        if (missile is null)
            return;

        var thrown = missile.Copy(Object.Parent!, Object.Position + new Vector3(0.4f, middle, 0));
        thrown.TweenWorldPosition(goal + new Vector3(0, middle, 0), ThrowTime).Eased(Ease.InQuad).InRealTime().Then(thrown.Destroy);
    }
}

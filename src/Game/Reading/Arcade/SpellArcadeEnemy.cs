/*
 * Runs one thrower of the theatre. StartProjectileSpawn starts Throw, which allows throwing during
 * a question and ends it when the time to choose is over; meanwhile OnFrame sends off a thorn
 * whenever rateOfFire has passed. Changes of the theatre's state arrive through the manager's
 * static event and can end the throwing earlier. Both ways stop it through Rest, which also sets
 * the animation.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Reading.Arcade;

/// <summary>Throws thorns at Choko while the theatre lets him.</summary>
public sealed class SpellArcadeEnemy : Component
{
    private const string Idle = "Idle";
    private const string Fire = "Fire";

    /// <summary>The first enemy stands on the left and throws to the right.</summary>
    public bool enemy1;

    /// <summary>Where thorns leave his hand.</summary>
    public required GameObject spawnPositionObject;

    public required GameObject projectileObject;

    /// <summary>Multiplies the force of each throw.</summary>
    public float distance = 1;

    public Clip? projectileSFX;
    public Clip? hit;

    private bool canSpawnProjectile;
    /// <summary>
    /// Game time of the last throw. No new question resets it, so the first thorn can fly at once
    /// if the last one is long enough ago.
    /// </summary>
    private double currentTime;

    private static SpellArcadeManager Manager => SpellArcadeManager.Instance;

    private BaddyData Data => enemy1 ? Manager.Level.baddy1Data : Manager.Level.baddy2Data;

    public void StartProjectileSpawn() => Start(Throw(), anew: true);

    /// <summary>The big spell hits him.</summary>
    public void PlayHitSound()
    {
        Run.Sound.Play(hit);
        Object.ShakeTurn(14, 0.5, swings: 6);
        Object.Parent!.Burst("effect/rustle", new Vector2(Object.Position.X, Object.Position.Y + 1.1f * Screen.PointsPerUnit));
    }

    [Callable]
    public void PlayAnimation(string animationClipName) => Object.Get<Animator>()!.Play(animationClipName);

    protected override void OnEnabled() => SpellArcadeManager.OnArcadeStateChanged += TakeState;
    /// <summary>
    /// The event is static and would otherwise go on calling an enemy that is disabled.
    /// </summary>
    protected override void OnDisabled() => SpellArcadeManager.OnArcadeStateChanged -= TakeState;

    protected override void OnFrame()
    {
        if (!canSpawnProjectile || Run.Clock.GameTime <= currentTime + Data.rateOfFire)
            return;

        currentTime = Run.Clock.GameTime;
        Run.Sound.Play(projectileSFX);
        // Radians away from the Y axis, to the right for the first enemy and to the left for the
        // other. A drawn value of 50 gives 0.5, which is a direction of about (0.48, 0.88) or
        // (-0.48, 0.88); its length is 1, so the force depends on speedOfSpike and distance alone.
        var angle = Util.Interpolate(MathHelper.Lerp(Data.minimumAccuracy, Data.maximumAccuracy, Run.Random.NextSingle()), 0, 100, 0, enemy1 ? 1 : -1);
        var thorn = projectileObject.Copy(spawnPositionObject, Vector3.Zero).Get<SpellArcadeProjectile>()!;
        thorn.isFromEnemy1 = enemy1;
        thorn.ActivateRb();
        var force = Data.speedOfSpike * distance * new Vector2(MathF.Sin(angle), MathF.Cos(angle));
        thorn.Shoot(force.X, force.Y);
    }

    private IEnumerator<Wait> Throw()
    {
        // The state is read one frame later, so that a change made in the same frame as the start
        // still counts.
        yield return Wait.Frame;
        canSpawnProjectile = Manager.CurrentState == SpellArcadeState.Question;
        if (canSpawnProjectile)
            PlayAnimation(Fire);
        yield return Wait.Seconds(Manager.Level.sentenceChoiceDuration);
        // If the state has moved on during the wait, TakeState has already chosen an animation,
        // and Idle must not replace it.
        if (Manager.CurrentState == SpellArcadeState.Question)
            Rest(Idle);
    }

    private void TakeState(int state)
    {
        switch ((SpellArcadeState)state)
        {
            case SpellArcadeState.Instruction:
                Rest(Idle);
                break;

            case SpellArcadeState.Showdown or SpellArcadeState.Taunt:
                Rest("Fear");
                break;

            case SpellArcadeState.Victory:
                Rest("Die");
                break;

            case SpellArcadeState.Death:
                Rest(Idle);
                // Thorns are copied under this object, so clearing it takes away those still on
                // their way.
                spawnPositionObject.Clear();
                break;
        }
    }

    private void Rest(string animation)
    {
        canSpawnProjectile = false;
        PlayAnimation(animation);
    }
}

/*
 * Shows how Choko fares: afraid, hit, behind his shield, happy with a bell, or dead. The manager
 * calls Play, Shield and Win, contacts with thorns start Flinch, and the Death state arrives
 * through OnArcadeStateChanged. Flinch ends by playing fear, so whatever sets a lasting pose has
 * to stop it first.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Reading.Arcade;

/// <summary>Choko. Thorns tickle him.</summary>
public sealed class TargetCollider : Component
{
    /// <summary>
    /// How many hit animations there are, chokoTakeHit1 to chokoTakeHit5.
    /// </summary>
    private const int Hits = 5;
    private const double TimeToFear = 0.3;

    /// <summary>In the colour of the bell that he has won in each level.</summary>
    private static readonly System.Collections.Immutable.ImmutableArray<string> bells = ["Green", "Blue", "Orange"];

    public required GameObject shield;

    /// <summary>Rings, and has the colour of what was won.</summary>
    public required Guise bell;

    public Clip? targetHitSFX;

    private static SpellArcadeManager Manager => SpellArcadeManager.Instance;

    internal void Play(string state) => Object.Get<Animator>()!.Play(state);

    internal void Shield(bool isUp)
    {
        shield.StopTweens();
        shield.Shown = isUp;
        // A flinch still running would put fear over the new pose when its 0.3 seconds are up.
        Stop(nameof(Flinch));
        Play(isUp ? "chokoShowdown" : "chokoFear"); // behind it he is a hero
        if (!isUp)
            return;

        shield.Scale = new Vector3(0.4f, 0.4f, 1);
        shield.TweenScale(Vector3.One, TimeToFear).Eased(Ease.OutBack);
    }

    internal void Win(int level)
    {
        // Level 0 plays chokoHappyGreen and turns the bell to green; from level 3 on there is no
        // bell and nothing happens.
        if (level >= bells.Length)
            return;

        Play($"chokoHappy{bells[level]}");
        bell.Become(bells[level].ToLowerInvariant());
    }

    protected override void OnEnabled() => SpellArcadeManager.OnArcadeStateChanged += TakeState;
    protected override void OnDisabled() => SpellArcadeManager.OnArcadeStateChanged -= TakeState;

    protected override void OnContactBegin(Contact contact)
    {
        // Only a thorn that touches Choko's own object makes him flinch, and none does once the
        // bar is full.
        if (contact.Other.Object.Tag != "Projectile" || contact.Mine.Object != Object || Manager.IsFull)
            return;

        Manager.Tell(EventArcadeGame.Hit);
        Run.Sound.Play(targetHitSFX);
        Start(Flinch(), anew: true);
    }

    private IEnumerator<Wait> Flinch()
    {
        Object.Get<Animator>()!.Play($"chokoTakeHit{Run.Random.Next(Hits) + 1}", anew: true);
        yield return Wait.Seconds(TimeToFear);
        Play("chokoFear");
    }

    private void TakeState(int state)
    {
        if ((SpellArcadeState)state != SpellArcadeState.Death)
            return;

        // Stopped first, or its last step would replace Death with fear.
        Stop(nameof(Flinch));
        Play("Death");
    }
}

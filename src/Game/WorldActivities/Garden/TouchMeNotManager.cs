/*
 * Plays the sounds that flowers share: one for opening, one for closing, and a melody of eight
 * clips that moves on with each call of IncrementFlowerMelody. The melody is made anew in
 * OnEnabled, which must have run before the first note.
 */
namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>The song of the shy flowers: each touch sings its next note.</summary>
public sealed class TouchMeNotManager : Component
{
    public Clip? openFlowerSFX;
    public Clip? closeFlowerSFX;
    public Clip? flowerSFX1;
    public Clip? flowerSFX2;
    public Clip? flowerSFX3;
    public Clip? flowerSFX4;
    public Clip? flowerSFX5;
    public Clip? flowerSFX6;
    public Clip? flowerSFX7;
    public Clip? flowerSFX8;

    private Melody melody = null!;

    [Callable]
    public void PlayOpenSFX() => Play(openFlowerSFX);

    [Callable]
    public void PlayCloseSFX() => Play(closeFlowerSFX);

    /// <summary>
    /// Notes count from 1 and the array from 0, so note 3 is flowerSFX3 at index 2.
    /// </summary>
    [Callable]
    public void IncrementFlowerMelody() =>
        Play(new[] { flowerSFX1, flowerSFX2, flowerSFX3, flowerSFX4, flowerSFX5, flowerSFX6, flowerSFX7, flowerSFX8 }[melody.Next(Run.Clock.GameTime) - 1]);

    protected override void OnEnabled() => melody = new Melody(1, 2, 3, 4, 5, 6, 7, 8);

    private void Play(Clip? clip) => Run.Sound.Play(clip);
}

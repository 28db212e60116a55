namespace Lumenwise.Minigames.Balloons.Screens;

/// <summary>One that floats around the title, and likes to be touched.</summary>
public sealed class MenuBaloon : Component
{
    private const float WobbleSize = 0.14f;
    private const double WobbleTime = 0.5; // game seconds

    private double stillAt;

    protected override void OnPress(Touch touch)
    {
        SoundController.Instacne.PlaySound("Tickle");
        if (Run.Clock.GameTime < stillAt)
            return;

        stillAt = Run.Clock.GameTime + WobbleTime;
        Object.ShakeScale(new Vector2(WobbleSize, -WobbleSize), WobbleTime, swings: 6, randomness: 0);
    }
}

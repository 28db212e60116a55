/*
 * Swaps a flower's picture by the player's distance, measured each frame. Nearness shuts it at
 * once, while opening needs an unbroken time away, kept in currentTimer and resetingFlower. Each
 * change goes through Become, which also has the manager, if there is one, play the sound.
 */
namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A flower that shuts when the player comes near.</summary>
public sealed class TouchMeNotFlower : Component
{
    /// <summary>In units, flat.</summary>
    public float highlightDistance = 1;

    /// <summary>Game seconds from the moment when he leaves until it dares to open again.</summary>
    public double inActiveTimer = 2;

    public required Art openFlower;
    public required Art closedFlower;
    public TouchMeNotManager? flowerManager;

    private double currentTimer;
    private bool isClosed;
    private bool resetingFlower;

    protected override void OnFrame()
    {
        var distance = Object.DistanceTo(Player.Instance);
        if (distance < highlightDistance)
        {
            // Coming back cancels the wait, so the next leaving counts from zero.
            resetingFlower = false;
            if (!isClosed)
                Become(true);
        }
        else if (distance > highlightDistance && isClosed)
        {
            // The first frame away only notes the time: left at 10 with a wait of 2, it opens in
            // the first frame after 12. At exactly highlightDistance nothing changes.
            if (!resetingFlower)
                (resetingFlower, currentTimer) = (true, Run.Clock.GameTime);
            else if (Run.Clock.GameTime > currentTimer + inActiveTimer)
                Become(false);
        }
    }

    private void Become(bool closed)
    {
        (isClosed, resetingFlower) = (closed, false);
        Object.Get<Picture>()!.art = closed ? closedFlower : openFlower;
        if (closed)
            flowerManager?.PlayCloseSFX();
        else
            flowerManager?.PlayOpenSFX();
    }
}

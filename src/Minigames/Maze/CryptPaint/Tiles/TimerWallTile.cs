/*
 * Switches a floor tile between open and closed by its layer and its animation. When the player's
 * contact ends, SwitchToWall starts Close. That puts the tile on the wall layer, waits 2 seconds
 * and calls SwitchToTrigger to open it again.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Floor that becomes a wall behind the hero, for a while.</summary>
public sealed class TimerWallTile : FillableTile
{
    private const double ClosedTime = 2;

    public required Collider m_Collider;
    public required Animator m_Animator;

    public override void Configure()
    {
        base.Configure();
        SwitchToTrigger();
    }

    /// <summary>Open: slides pass.</summary>
    public void SwitchToTrigger()
    {
        m_Animator.Play("trigger");
        m_Collider.isTrigger = false;
        Object.Layer = Tags.DefaultLayer;
    }

    /// <summary>Closed, until its time is over.</summary>
    public void SwitchToWall() => Start(Close());

    /// <summary>
    /// Waits for the end of the contact, so the tile stays open while the hero is on it.
    /// </summary>
    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other.Object.Tag == Tags.Player)
            SwitchToWall();
    }

    private IEnumerator<Wait> Close()
    {
        m_Animator.Play("wall", anew: true);
        m_Collider.isTrigger = true;
        Object.Layer = Tags.WallLayer;
        yield return Wait.Seconds(ClosedTime);

        SwitchToTrigger();
    }
}

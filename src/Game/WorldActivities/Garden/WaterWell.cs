namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>Water that sings when it is touched, if the player is near.</summary>
public sealed class WaterWell : Component
{
    /// <summary>In units, flat.</summary>
    public float activeDistance = 2;

    public WaterWellMelodyManager? melodyManager;

    /// <summary>It is in use: nothing switches it on.</summary>
    private bool active;

    [Callable]
    public void ToggleActivity() => active = !active;

    [Callable]
    public void CallDropletMelody() => melodyManager?.IncrementDropletMelody();

    protected override void OnFrame()
    {
        var (distance, hotspot) = (Object.DistanceTo(Player.Instance), Object.Get<Hotspot>()!);
        if (distance < activeDistance && !active)
            hotspot.Enabled = true;
        else if (distance > activeDistance && hotspot.Enabled)
            hotspot.Enabled = false;
    }
}

/// <summary>The song of the drops: each touch lets the next one fall.</summary>
public sealed class WaterWellMelodyManager : Component
{
    public Clip? droplet1;
    public Clip? droplet2;
    public Clip? droplet3;
    public Clip? droplet4;
    public Clip? droplet5;
    public Clip? droplet6;
    public Clip? droplet7;
    public Clip? droplet8;

    private Melody melody = null!;

    [Callable]
    public void IncrementDropletMelody()
    {
        Run.Sound.Play(new[] { droplet1, droplet2, droplet3, droplet4, droplet5, droplet6, droplet7, droplet8 }[melody.Next(Run.Clock.GameTime) - 1]);
    }

    // The second drop falls twice.
    protected override void OnEnabled() => melody = new Melody(1, 2, 3, 4, 5, 2, 6, 7, 8);
}

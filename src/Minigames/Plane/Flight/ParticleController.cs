namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>Something bursts. It is hidden, and free for the next time, when the last feather is down.</summary>
public sealed class ParticleController : Component
{
    public Particles? parSys;

    public void StartExposion()
    {
        parSys ??= Object.Get<Particles>()!;
        parSys.Play();
        Start(Rest(parSys.life.Y));
    }

    private IEnumerator<Wait> Rest(double seconds)
    {
        yield return Wait.Seconds(seconds);
        Object.Shown = false;
    }
}

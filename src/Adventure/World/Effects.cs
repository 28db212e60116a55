namespace Lumenwise.Adventure.World;

/// <summary>What flies off something for a moment.</summary>
public static class Effects
{
    private const float Moment = 1.2f; // seconds

    /// <summary>A copy that ends by itself, also of an effect that goes on until it is stopped, such as smoke.</summary>
    public static void FlyOff(this GameObject effect, GameObject parent, Vector3 at)
    {
        foreach (var particles in effect.Copy(parent, at).FindAll<Particles>().Where(particles => !particles.endsObject))
            (particles.duration, particles.endsObject) = (Moment, true);
    }
}

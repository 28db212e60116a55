using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Game.Reading;

/// <summary>On a thing in the world: how far the child has come with it. Each step gives energy once, and shows from then on: the pictures are called like "bells-1" and "bells-2".</summary>
public sealed class Keepsake : Component
{
    public int energyGain = 5;
    public Clip? sound;

    /// <summary>Where stars fly off, within the object.</summary>
    public Vector2 heart;

    private Guise Guise => Object.Get<Guise>()!;

    public int Step => int.TryParse(Guise.Now, out var step) ? step : 0;

    /// <summary>Steps that were reached before change nothing.</summary>
    internal void Reach(int step)
    {
        if (step <= Step)
            return;

        Guise.Become($"{step}");
        Run.Newest<EnergyDisplay>()?.EnergyGain(energyGain);
        Start(Rejoice(Object, heart, sound), anew: true);
    }

    /// <summary>A thing hops and throws stars, as soon as the child sees it again.</summary>
    internal static IEnumerator<Wait> Rejoice(GameObject thing, Vector2 heart, Clip? sound)
    {
        while (ActionRunner.Instance.IsBlocked)
            yield return Wait.Frame;

        thing.Get<Lively>()?.Play("hop", sound);
        thing.Run.Content.Template("effect/stars")?.FlyOff(thing.Run.Scenes.Current, new Vector3(thing.WorldPlace.Outward(heart), 0));
    }
}

namespace Lumenwise.Minigames.Cubes.Sounds;

/// <summary>The feast for the last cube.</summary>
public sealed class Particaleffect : Component
{
    public List<GameObject> effects = [];

    public static Particaleffect instance => Run.Current.Newest<Particaleffect>()!;

    /// <summary>It flies off from there.</summary>
    public void playpop(Vector3 place)
    {
        AudioManagerCube.instance.popsoundplay();
        foreach (var effect in effects)
            effect.Copy(Run.Scenes.Current, place with { Z = 0 });
    }
}

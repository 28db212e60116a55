using Corvane.Kindling.SpriteSystem;

namespace Corvane.Flying;

/// <summary>A button that sends everybody home who doesn't like the light. It shines once.</summary>
public sealed class BigLight : Component
{
    public string emitterGroupId = "";
    public AudioProperties sound = new();

    /// <summary>Comes over all that is to be seen.</summary>
    public required GameObject light;

    [Callable]
    public void Shine()
    {
        sound.Play();
        foreach (var shy in Nukeable.list)
            EmitterGroup.Play(emitterGroupId, shy.Object.WorldPosition, 1, 0);
        Nukeable.Nuke();
        light.Copy(Run.Scenes.Current);
        Object.Shown = false;
    }
}

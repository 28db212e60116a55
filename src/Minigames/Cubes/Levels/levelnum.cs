namespace Lumenwise.Minigames.Cubes.Levels;

/// <summary>A label that tells which level this is. The story reads it, too.</summary>
public sealed class levelnum : Component
{
    protected override void OnFirstFrame() => Object.Get<Label>()!.text = Run.Scenes.Current.Name;
}

/*
 * Puts a space after "Level" in the scene's name; a name without that word appears unchanged.
 */
namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>"Level 3" for the scene "Level3".</summary>
public sealed class LevelTitle : Component
{
    protected override void OnFirstFrame() => Object.Get<Label>()!.text = Run.Scenes.Current.Name.Replace("Level", "Level ");
}

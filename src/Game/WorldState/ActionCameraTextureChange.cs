namespace Lumenwise.Game.WorldState;

/// <summary>Takes the picture away that hides the view.</summary>
[Title("Clear Texture", "Camera")]
public sealed class ActionCameraTextureChange : AdventureAction
{
    protected override void Act() => Run.Newest<MainCamera>()?.ClearFade();
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Shows and hides a picture when the story says so.</summary>
public sealed class Visibility : Component
{
    public required Picture objectSprite;

    [Callable] public void EnableSprite() => objectSprite.Enabled = true;
    [Callable] public void DisableSprite() => objectSprite.Enabled = false;
}

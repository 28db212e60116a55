using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.Interface.Mirror;

/// <summary>A shape or a colour to choose. A shape is seen on the child's own face.</summary>
public sealed class CustomizationButton : Component
{
    public required Toggle itemButton;

    /// <summary>Paint in a pot.</summary>
    public Image? buttonImage;

    public AvatarPortrait? face;

    /// <summary>The number that it stands for.</summary>
    public int customizationId;

    public bool isColorButton;
}

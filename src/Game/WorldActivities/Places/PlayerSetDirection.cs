/*
 * Swaps the hair picture on call, with one method for each of three sides. The set is picked by
 * the hairID of avatar entry 0.
 */
using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Shows the knight's hair from the side that he turns to the player.</summary>
public sealed class PlayerSetDirection : Component
{
    public required Picture hairSpriteRenderer;
    public required PlayerAvatarManager playerAvatarManagerReference;

    /// <summary>
    /// Looked up at each use, so a changed hairID shows with the next Look call.
    /// </summary>
    private PlayerHeadData Hair => playerAvatarManagerReference.hairDirectionSpriteData[AvatarManager.Known(AvatarManager.AvatarData[0]).hairID];

    [Callable]
    public void LookUp() => hairSpriteRenderer.art = Hair.backSprite;

    [Callable]
    public void LookDown() => hairSpriteRenderer.art = Hair.frontSprite;

    [Callable]
    public void LookRight() => hairSpriteRenderer.art = Hair.rightSprite;
}

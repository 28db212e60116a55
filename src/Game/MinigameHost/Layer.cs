/*
 * Numbers the layers from 0 to 20, with 3, 6 and 7 unnamed.
 */
namespace Lumenwise.Game.MinigameHost;

/// <summary>What meets what is switched by these.</summary>
public enum Layer
{
    Default,
    TransparentFX,
    IgnoreRaycast,
    Water = 4,
    UI,
    /// <summary>
    /// Counting goes on from 8, so Ground is 11; a name put between shifts those after it.
    /// </summary>
    NavMesh = 8,
    BackgroundImage,
    DistantHotspot,
    Ground,
    Player,
    SubWater,
    ThornRay,
    SmallRing,
    SmallPlayer,
    BigPlayer,
    PickAxe,
    Wall,
    PlayerCollider,
}

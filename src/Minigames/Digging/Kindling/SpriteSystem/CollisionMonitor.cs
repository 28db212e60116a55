/*
 * Checks group1 against group2 once in each frame, after a call to ResetList and before one to
 * ClearList.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Lets two groups meet, frame by frame.</summary>
public sealed class CollisionMonitor : Component
{
    public string group1 = "Player";
    public string group2 = "Enemy";

    protected override void OnFrame()
    {
        SpriteColliderBase.ResetList();
        SpriteColliderBase.Check(group1, group2);
        SpriteColliderBase.ClearList();
    }
}

/*
 * Moves one object under another parent, or back under the current scene, and can then place and
 * turn it beneath the new parent. Without an existing object, or with neither a given parent nor a
 * hand, nothing changes.
 */
namespace Lumenwise.Game.WorldActivities.Carrying;

public enum ParentAction { SetParent, ClearParent }

/// <summary>Gives the player something to hold, or takes it off whatever it hangs on.</summary>
[Title("Set or Clear Item parent")]
public sealed class ActionPairItemToHand : AdventureAction
{
    public ParentAction parentAction;

    [Parameter(nameof(obToAffectParameterID), nameof(obToAffectID))] public GameObject? obToAffect;
    public int obToAffectParameterID = -1;
    [KnownNumber("object")] public int obToAffectID;

    /// <summary>Without one it is the player's hand.</summary>
    [Parameter(nameof(parentTransformParameterID), nameof(parentTransformID))] public GameObject? parentTransform;
    public int parentTransformParameterID = -1;
    [KnownNumber("object")] public int parentTransformID;

    public bool setPosition;
    public Vector3 newPosition;
    public bool setRotation;

    /// <summary>The direction in which it looks then.</summary>
    public Vector3 newRotation;

    protected override void Act()
    {
        if (!obToAffect.Exists())
            return;

        if (parentAction == ParentAction.ClearParent)
        {
            // Returns right after the move, so the position and rotation settings have no effect
            // when clearing.
            obToAffect.MoveTo(Run.Scenes.Current);
            return;
        }

        if ((parentTransform.Exists() ? parentTransform : Player.Instance.Hand) is not { } parent)
            return;

        obToAffect.MoveTo(parent);
        if (setPosition)
            obToAffect.Position = newPosition;
        // Only X and Y count: (0, 1, 0) gives Atan2(1, 0), a turn of 90 degrees, and a zero vector
        // gives 0.
        if (setRotation)
            obToAffect.Turn = MathHelper.ToDegrees(MathF.Atan2(newRotation.Y, newRotation.X));
    }
}

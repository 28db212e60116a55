namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>A box gives what it holds. The list waits until the knight has it all.</summary>
[Title("Give what is inside", "Locks")]
public sealed class ActionGiveInside : AdventureAction
{
    [Parameter(nameof(boxParameterID))] public GameObject? box;
    public int boxParameterID = -1;

    protected override bool IsFinished => box?.Get<LockedBox>() is not { IsDestroyed: false, IsGiving: true };

    protected override void Act() => box!.Get<LockedBox>()!.Give();
}

namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>The player lets go of what he holds.</summary>
[Title("Drop Handable")]
public sealed class ActionDropHandable : AdventureAction
{
    public bool setDropDistance;

    /// <summary>How far it falls, in units.</summary>
    public float dropDistance;

    protected override void Act()
    {
        if (Player.Instance.CarriedItem?.Object is not { } held)
            return;

        held.MoveTo(Run.Scenes.Current);
        if (setDropDistance)
            held.Position -= new Vector3(0, dropDistance, 0);
    }
}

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
        if (Player.Instance.CarriedItem is not { Object: var held } item)
            return;

        held.MoveTo(Run.Scenes.Current);
        if (setDropDistance)
            held.Position -= new Vector3(0, dropDistance, 0);

        // A place remembers its own things alone. For all others there is a list.
        if (item.Home != Run.Scenes.Current.Name && DroppableManager.IsCurrentSceneDroppableItemScene() && DroppableManager.Instance.SpawnItem(item.ItemID, held.Name, held.WorldPosition) is not null)
            item.DeparentHandable();
    }
}

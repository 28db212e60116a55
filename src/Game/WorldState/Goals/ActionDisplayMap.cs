/*
 * Clears hideMap on one entry of AnnouncementManager's mapInfo; running it twice changes nothing
 * more, and a number outside the list, negative ones included, only logs a warning.
 */
namespace Lumenwise.Game.WorldState.Goals;

/// <summary>From now on the place is on the world map.</summary>
[Title("Display Map")]
public sealed class ActionDisplayMap : AdventureAction
{
    [Parameter(nameof(displayMapParameterID))] public int displayMapIndex;
    public int displayMapParameterID = -1;

    protected override void Act()
    {
        if (AnnouncementManager.Instance.mapInfo.ElementAtOrDefault(displayMapIndex) is { } map)
            map.hideMap = false;
        else
            Run.Log.Write($"There is no map {displayMapIndex}.", LogType.Warning);
    }
}

using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState;

/// <summary>Logs that the player comes to this place, or leaves it.</summary>
[Title("Scene Event Tracker")]
public sealed class ActionSceneEventTracker : AdventureAction
{
    public EventMapState mapState;

    protected override void Act() => Chronicle.Tell($"{Chronicle.Prefix}MapState", Run.Scenes.Current.Name, $"{mapState}");
}

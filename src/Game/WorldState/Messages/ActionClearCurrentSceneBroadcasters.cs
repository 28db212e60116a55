namespace Lumenwise.Game.WorldState.Messages;

/// <summary>Nobody here hears messages until the next scene comes.</summary>
[Title("Clear Broadcasters")]
public sealed class ActionClearCurrentSceneBroadcasters : AdventureAction
{
    protected override void Act() => GlobalBroadcaster.ClearCurrentSceneBroadcasters();
}

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Whatever hangs below its object is here only while that friend is: he himself, and what he has with him. <see cref="Whereabouts"/> knows when.</summary>
public sealed class Visitor : Component
{
    public required string friend;
}

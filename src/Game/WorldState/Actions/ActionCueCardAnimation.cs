/*
 * Hands over to the Metrics instance; the namespace tells this class from its namesake in
 * WorldState.
 */
using Lumenwise.Game.Accounts;

namespace Lumenwise.Game.WorldState.Actions;

/// <summary>Points to the knight's chart.</summary>
[Title("Cue Card Animation")]
public sealed class ActionCueCardAnimation : AdventureAction
{
    protected override void Act() => Metrics.Instance.EnableKnightChartIcon();
}

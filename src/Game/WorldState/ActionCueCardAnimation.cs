/*
 * Passes the call straight to the Metrics instance and declares no settings itself.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState;

/// <summary>Points to the knight's chart.</summary>
[Title("Cue Card Animation")]
public sealed class ActionCueCardAnimation : AdventureAction
{
    protected override void Act() => Metrics.Instance.EnableKnightChartIcon();
}

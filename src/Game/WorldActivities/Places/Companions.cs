using Lumenwise.Game.WorldState;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The small knight, as he walks along with the player.</summary>
public sealed class LanceClone : OneOfItsKind;

/// <summary>The gardener, as he walks along with the player.</summary>
public sealed class RureridClone : OneOfItsKind;

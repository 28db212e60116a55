using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.WorldState;

/// <summary>Looks up anew which spells and tales wait here.</summary>
[Title("Check for Spell and Tale")]
public sealed class ActionCheckForSpellsAndTales : AdventureAction
{
    protected override void Act() => AnnouncementManager.CheckForSpellsAndTales();
}

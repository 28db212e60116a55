using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>A button that teaches a word at once. For places where something is tried out.</summary>
public sealed class SpellCheatPrefab : Component
{
    public Spells spellName;
    public required Button spellButton;

    protected override void OnEnabled() => spellButton.Clicked = () => ActivityManager.AddSpellToList(spellName);
}

/// <summary>A place where whoever comes soon knows three words.</summary>
public sealed class Holodeck : Component
{
    protected override void OnFirstFrame() => Start(Teach());

    private static IEnumerator<Wait> Teach()
    {
        yield return Wait.Seconds(1);
        foreach (var spell in (Spells[])[Spells.And, Spells.To, Spells.Of])
            ActivityManager.AddSpellToList(spell);
    }
}

/// <summary>Brings the story to the marshes, for buttons of a place where they are tried out.</summary>
public sealed class MarshesCheatList : Component
{
    private const int Marshes = 3; // in the list of places that are counted
    private const int Goal = 8;

    private static readonly Spells[] spells =
        [Spells.The, Spells.Period, Spells.A, Spells.I, Spells.Comma, Spells.And, Spells.To, Spells.Quotations, Spells.QuestionMark, Spells.Of, Spells.He, Spells.Is, Spells.It];

    public required ActionList ActivateCheats;

    [Callable]
    public void AddSpellsCheatAtSY() => Array.ForEach(spells, ActivityManager.AddSpellToList);

    [Callable]
    public void AddSpellsCheatAtGMA() => Array.ForEach(spells[..10], ActivityManager.AddSpellToList);

    [Callable]
    public void AddWizardsTalesCheat() => ActivityManager.SceneData.ElementAtOrDefault(Marshes)?.wizardsTale = 3;

    [Callable]
    public void AddGoals() => AnnouncementManager.AnnounceGoalAvailable(true, Goal);

    [Callable]
    public void LetTheCheatsBeginAtSY()
    {
        AddSpellsCheatAtSY();
        AddWizardsTalesCheat();
        AddGoals();
        ActivateCheats.Play();
    }

    [Callable]
    public void LetTheCheatsBeginAtGMA()
    {
        AddSpellsCheatAtGMA();
        AddWizardsTalesCheat();
        ActivateCheats.Play();
    }
}

namespace Lumenwise.Adventure.Screens;

/// <summary>The active profile's saved games, each on a row. Its list gets the slot as its first parameter.</summary>
public sealed class SlotsMenu : RowsMenu
{
    private List<SlotLabel> slots = [];

    protected override List<string> FindLabels()
    {
        slots = SaveSystem.Instance.Slots;
        return slots.ConvertAll(slot => slot.label.Length > 0 ? slot.label : $"{slot.slot}");
    }

    protected override void Choose(int number) => run?.parameters.Set(0, slots[number].slot);
}

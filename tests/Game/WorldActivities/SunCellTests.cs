/*
 * Plays the template that shows the sun cells while cells are added to the bag, and checks its
 * count, the card that explains cells and that both go away again.
 */
namespace Lumenwise.Tests.Game;

public sealed class SunCellTests
{
    private const int Cell = 7;
    private const int IsDue = 63; // as a variable

    [Fact]
    public void The_meter_counts_up_to_three_and_tells_once_what_cells_are_for()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Advance(1);
        run.Variables.Set(IsDue, true);
        run.Do(run.Content.Template("showSunCells")!.Get<ActionList>()!.Play);
        // The label is read before a cell is added, so the fourth cell is in the bag when "3" is
        // expected again.
        foreach (var shown in new[] { "0", "1", "2", "3", "3" })
        {
            run.Advance(0.1);
            Assert.Equal(shown, run.Get<Label>("SunCount").text);
            run.Do(() => RuntimeInventory.Instance.Add(Cell));
        }

        Assert.True(run.Root.Find("SunCard")!.IsActive);
        run.Call("SunCardClose.Button.Click");
        run.Advance(0.1);
        // Closing the card also clears the variable, so the card isn't due another time.
        Assert.Equal((false, false), (run.Root.Find("SunCard")!.IsActive, run.Variables.GetBool(IsDue)));

        run.Advance(10);
        Assert.False(run.Root.Find("SunCells")!.IsActive);
    }
}

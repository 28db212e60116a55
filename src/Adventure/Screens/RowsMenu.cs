namespace Lumenwise.Adventure.Screens;

/// <summary>A menu with a row for each of several things. It finds them anew whenever it is shown.</summary>
public abstract class RowsMenu : Component
{
    /// <summary>Holds the rows.</summary>
    public required GameObject rows;

    /// <summary>A button with a label.</summary>
    public required GameObject row;

    /// <summary>Played when a row is tapped.</summary>
    public ActionList? run;

    /// <summary>What stands on the rows.</summary>
    protected abstract List<string> FindLabels();

    /// <summary>A row was tapped, and its list comes next.</summary>
    protected abstract void Choose(int number);

    protected override void OnEnabled()
    {
        rows.Fill(row, FindLabels().Index(), (made, label) =>
        {
            made.Get<Label>()!.text = label.Item;
            made.Get<Button>()!.Clicked += () => Tap(label.Index);
        });
    }

    private void Tap(int number)
    {
        if (ActionRunner.Instance.IsBlocked)
            return;

        Choose(number);
        run?.Play();
    }
}

namespace Lumenwise.Adventure.Screens;

/// <summary>For the game's makers: tells which lists run, and where in them the story is.</summary>
public sealed class RunningLists : Component
{
    public required Label label;

    protected override void OnLateFrame()
    {
        var runner = ActionRunner.Instance;
        if (label.Object.Shown != runner.showsLists)
            label.Object.Shown = runner.showsLists;
        if (runner.showsLists)
            label.text = string.Join("<br>", runner.Running.Select(list => $"<b>{list.Object.Name}</b> {list.CurrentTitle}"));
    }
}

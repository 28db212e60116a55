namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>One call hides some things and shows others.</summary>
public sealed class UIHelper : Component
{
    public List<GameObject> hide = [];
    public List<GameObject> show = [];

    [Callable]
    public void _Run()
    {
        hide.ForEach(thing => thing.Shown = false);
        show.ForEach(thing => thing.Shown = true);
    }
}

namespace Lumenwise.Game.MinigameKit;

/// <summary>All levels of a game, to choose one: { "LevelList": { "count": 30 } } on whatever lays out its buttons. The game says how far the child is.</summary>
public sealed class LevelList : Component
{
    public GameObject? button;
    public int count;

    /// <summary>Stars of a level, from 0; none if it is still locked.</summary>
    public Func<int, int?> StarsOf { get; set; } = static _ => 0;

    /// <summary>A level was tapped that is open.</summary>
    public Action<int>? Chosen { get; set; }

    /// <summary>Shows how far the child is by now.</summary>
    public void Refresh() => Object.Fill((button ?? Run.Content.Template("game/level"))!, Enumerable.Range(0, count), (copy, level) =>
        copy.Get<LevelSign>()!.Show(level + 1, StarsOf(level), () => Chosen?.Invoke(level)));

    protected override void OnFirstFrame() => Refresh();
}

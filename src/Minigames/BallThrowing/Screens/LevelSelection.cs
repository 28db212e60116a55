namespace Lumenwise.Minigames.BallThrowing.Screens;

/// <summary>Opens the first levels of a list: groups of buttons, each with a number and a padlock on it.</summary>
public sealed class LevelSelection : Component
{
    private const int Open = 3;

    public required GameObject Levels;

    protected override void OnFirstFrame()
    {
        foreach (var (button, level) in Levels.Children.SelectMany(group => group.Children).Take(Open).Zip(Enumerable.Range(1, Open)))
        {
            button.Children[0].Get<Label>()!.text = $"{level}";
            button.Children[1].Shown = false;
        }
    }
}

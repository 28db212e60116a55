namespace Lumenwise.Game.Playing;

/// <summary>What a child knows of one kind of screen. It taps only what it could see there.</summary>
public abstract class Skill(Run run)
{
    /// <summary>None as long as nobody has ever opened it.</summary>
    public abstract GameObject? Screen { get; }

    public bool IsNeeded => Screen is { IsActive: true };

    protected Run Run => run;
    protected Hand Hand { get; } = new(run);

    /// <summary>What it would do now; nothing while the screen goes on by itself.</summary>
    public abstract Deed? Next();

    /// <summary>All buttons of this name that answer a finger now.</summary>
    public List<Button> Find(string name) => [.. Screen!.FindAll<Button>().Where(button => button.Object.Name == name && button.CanBeUsed && Hand.CanTap(button.Object))];

    /// <summary>Taps a button, or pulls it into view.</summary>
    protected Deed? Touch(GameObject button) =>
        Hand.CanTap(button) ? Hand.Tap(button)
        : button.Parent.Above<ScrollView>() is { } list ? Hand.Scroll(list, button)
        : null;

    /// <summary>Taps the first of them that can be used.</summary>
    protected Deed? TapOneOf(params IEnumerable<string> names)
    {
        foreach (var name in names)
            if (Find(name) is [var button, ..])
                return Hand.Tap(button.Object);

        return null;
    }
}

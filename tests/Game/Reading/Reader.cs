using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>A child before a card or a book: it taps only what it can see.</summary>
internal sealed class Reader(Run run, string screen)
{
    private readonly Hand hand = new(run);
    private readonly GameObject page = run.Root.Find(screen)!;

    public bool IsReading => page.IsActive;

    /// <summary>All buttons of this name that answer a finger now.</summary>
    public List<Button> Find(string name) => [.. page.FindAll<Button>().Where(button => button.Object.Name == name && button.CanBeUsed && hand.CanTap(button.Object))];

    /// <summary>Taps the first of them that can be used; none if there is none.</summary>
    public string TryTap(params string[] names)
    {
        foreach (var name in names)
            if (Find(name) is [var button, ..])
            {
                Tap(button.Object);
                return name;
            }

        return "";
    }

    public void Tap(GameObject thing) => run.Play(hand.Tap(thing));
}

namespace Lumenwise.Tests.Game;

/// <summary>A child before a card or a book: it taps only what it can see.</summary>
internal sealed class Reader(Run run, string screen)
{
    private readonly GameObject page = run.Root.Find(screen)!;

    public bool IsReading => page.IsActive;

    /// <summary>All buttons of this name that answer a finger now.</summary>
    public List<Button> Find(string name) => [.. page.FindAll<Button>().Where(button => button.Object.Name == name && button.CanBeUsed && run.Pointing.Find(At(button.Object)) == button.Object)];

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

    public void Tap(GameObject thing)
    {
        var at = At(thing);
        run.Tap(at.X, at.Y);
    }

    public static Vector2 At(GameObject thing) => thing.Canvas!.ToView(thing.WorldPlace.Outward(thing.Frame!.Box.Middle));
}

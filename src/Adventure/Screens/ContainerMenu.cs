namespace Lumenwise.Adventure.Screens;

/// <summary>Shows what is in the container that was opened. A tap takes one thing out.</summary>
public sealed class ContainerMenu : Component
{
    /// <summary>Shown while a container is open.</summary>
    public required GameObject panel;

    /// <summary>Says what the container is called.</summary>
    public required Label title;

    /// <summary>Holds the things.</summary>
    public required GameObject places;

    /// <summary>A button with a sign, and below it a label for the count.</summary>
    public required GameObject place;

    public required GameObject emptyPlace;

    /// <summary>So many places there are at least, empty or not.</summary>
    public int smallest = 15;

    private Container? container;

    [Callable]
    public void Close() => container?.Close();

    protected override void OnEnabled()
    {
        Container.Opened += Show;
        Container.Closed += Hide;
        Container.Changed += Fill;
    }

    protected override void OnDisabled()
    {
        Container.Opened -= Show;
        Container.Closed -= Hide;
        Container.Changed -= Fill;
    }

    private void Show(Container opened)
    {
        container?.Close();
        container = opened;
        title.text = opened.Object.Get<Hotspot>()?.label ?? opened.Object.Name;
        panel.Shown = true;
        Fill(opened);
    }

    private void Hide(Container closed)
    {
        if (closed != container)
            return;

        container = null;
        panel.Shown = false;
    }

    private void Fill(Container changed)
    {
        if (changed != container)
            return;

        places.Fill(place, changed.entries, (made, entry) =>
        {
            made.Get<Sign>()!.art = RuntimeInventory.Instance.items.Find(entry.id)?.picture;
            var count = made.FindAll<Label>()[0];
            count.text = $"{entry.count}";
            count.Object.Shown = entry.count > 1;
            made.Get<Button>()!.Clicked += () => changed.Take(entry.id);
        });
        places.FillUp(emptyPlace, smallest);
    }
}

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

    /// <summary>As high as the rows of places need it. The author gives it the height for one row.</summary>
    public required Frame card;

    /// <summary>From one row to the next, in view points.</summary>
    public float rowHeight = 132;

    /// <summary>More can be found by pushing them up: half of the next row can be seen.</summary>
    public float mostRows = 3.5f;

    private Container? container;
    private float lowest;

    [Callable]
    public void Close() => container?.Close();

    protected override void OnCreated() => lowest = card.Size.Y;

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
        var columns = places.Get<GridLayout>()!.columns;
        var rows = Math.Max(1, (changed.entries.Count + columns - 1) / columns);
        places.FillUp(emptyPlace, rows * columns);
        card.Size = card.Size with { Y = lowest + (Math.Min(rows, mostRows) - 1) * rowHeight };
    }
}

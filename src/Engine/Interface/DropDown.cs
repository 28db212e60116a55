namespace Lumenwise.Engine.Interface;

/// <summary>Shows one of several choices, and all of them when tapped. Its label shows the text, its sign the picture.</summary>
public sealed class DropDown : Widget
{
    public List<Choice> choices = [];

    /// <summary>The number of the chosen one.</summary>
    public int value;

    /// <summary>While all are shown.</summary>
    public Art? open;

    /// <summary>Lies over the screen while all are shown. Its scroll view's content is filled with copies of <see cref="row"/>.</summary>
    public required GameObject list;

    /// <summary>A toggle with a label and perhaps a sign.</summary>
    public required GameObject row;

    /// <summary>View points between it and its list.</summary>
    public float gap = 4;

    private GameObject? shownList;

    /// <summary>Told of every change, with the number of the new choice.</summary>
    public Action<int>? Changed { get; set; }

    public int Value
    {
        get => value;
        set
        {
            var next = Math.Clamp(value, 0, Math.Max(choices.Count - 1, 0));
            if (next == this.value)
                return;

            this.value = next;
            Changed?.Invoke(next);
        }
    }

    /// <summary>None while there is nothing to choose from.</summary>
    public Choice? Chosen => choices.ElementAtOrDefault(value);

    public bool IsOpen => shownList.Exists();

    protected override Art? Shown => IsOpen ? open ?? base.Shown : base.Shown;

    [Callable]
    public void Close()
    {
        shownList?.Destroy();
        shownList = null;
    }

    protected override void OnTap()
    {
        if (IsOpen)
            Close();
        else if (choices.Count > 0 && Object.Canvas is { } canvas)
            Open(canvas);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    protected internal override void OnLateFrame() => Choice.Show(Chosen, Object);

    private void Open(Canvas canvas)
    {
        shownList = list.Copy(canvas.Object);
        if (shownList.Get<Button>() is { } cover)
            cover.Clicked += Close;
        var view = shownList.FindAll<ScrollView>()[0];
        for (var i = 0; i < choices.Count; i++)
            AddRow(view.Content, i);
        Stand(shownList, view.Object, view.Content);
        view.Centre(view.Content.Children[Value]);
    }

    private void AddRow(GameObject rows, int number)
    {
        var made = row.Copy(rows);
        Choice.Show(choices[number], made);
        if (made.Get<Toggle>() is not { } toggle)
            return;

        toggle.isOn = number == Value;
        toggle.Changed += _ =>
        {
            Close();
            Value = number;
        };
    }

    /// <summary>Under the drop-down if there is more room, or else over it, and no higher than that room.</summary>
    private void Stand(GameObject cover, GameObject window, GameObject rows)
    {
        foreach (var layout in cover.FindAll<Layout>())
            layout.Rebuild();
        var panel = window.Parent == cover ? window : window.Parent!;
        var border = panel.Frame!.Size.Y - window.Frame!.Size.Y;
        var own = Bounds.In(cover.WorldPlace.ToInner(Object.WorldPlace));
        var (all, below, above) = (cover.Frame!.Box, own.Min.Y - cover.Frame.Box.Min.Y - gap, cover.Frame.Box.Max.Y - own.Max.Y - gap);
        var wanted = rows.Frame!.Size.Y + border;
        var isBelow = below >= wanted || below >= above;
        var height = Math.Min(wanted, isBelow ? below : above);
        panel.Frame.Size = new Vector2(own.Size.X, height);
        var pivot = panel.Frame.pivot * panel.Frame.Size;
        var left = Math.Clamp(own.Min.X, all.Min.X, Math.Max(all.Min.X, all.Max.X - own.Size.X));
        panel.Position = new Vector3(left + pivot.X, (isBelow ? own.Min.Y - gap - height : own.Max.Y + gap) + pivot.Y, 0);
    }
}

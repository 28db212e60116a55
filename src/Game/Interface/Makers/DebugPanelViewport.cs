/*
 * Brings the rows and category buttons in line with DebugPanel's Parameters and Categories, which
 * it reads late in each frame rather than being told of changes. Two dictionaries remember what
 * was made for each name, so that only new names are copied from the templates and only vanished
 * ones destroyed. Rows are sorted when one has come or gone. The lock dims the overlay and hides
 * the controls, while the rows go on changing.
 */
namespace Lumenwise.Game.Interface.Makers;

/// <summary>Draws the values: a row for each, and buttons for their categories.</summary>
public sealed class DebugPanelViewport : Component
{
    private const float ButtonStrength = 0.6f;
    private const float WeakButton = 0.5f;

    public Color systemColor = Colours.Of(0x9fe8ffff);
    public Color warningColor = Colours.Of(0xffd873ff);
    public Color errorColor = Colours.Of(0xff9a80ff);

    public required DebugPanel panel;
    public required Shade background;

    /// <summary>All but the lock.</summary>
    public required Group overlay;

    public required GameObject categoryArea;
    public required GameObject categoryButton;
    public required GameObject rows;
    public required GameObject row;

    /// <summary>The buttons but the lock.</summary>
    public required GameObject controls;

    public required Button clearButton;
    public required Button ignoreButton;
    public required Button showAllButton;
    public required Button hideAllButton;
    public required Button lockButton;

    private readonly Dictionary<string, DebugPanelField> fields = [];
    private readonly Dictionary<string, Button> buttons = [];
    private bool uiLock;

    protected override void OnEnabled()
    {
        background.colour = panel.bgColor;
        clearButton.Clicked = DebugPanel.Clear;
        ignoreButton.Clicked = () => DebugPanel.IngorDefLog(!panel.ignoreDefLog);
        showAllButton.Clicked = () => DebugPanel.TurnAll(true);
        hideAllButton.Clicked = () => DebugPanel.TurnAll(false);
        lockButton.Clicked = () => Lock(!uiLock);
        // Each enabling puts the lock back to hideOnAwake, whatever was tapped before.
        Lock(panel.hideOnAwake);
    }

    protected override void OnLateFrame()
    {
        ignoreButton.colour = panel.ignoreDefLog ? systemColor : Color.White.Fade(WeakButton);
        // A field whose category has no entry counts as shown. Switching Error off leaves its
        // fields out of this set, so Drop destroys their rows; switching it on makes new ones.
        var shown = panel.Parameters.Where(field => panel.Categories.GetValueOrDefault(field.Value.Category, true)).ToDictionary();
        var hasChanged = Drop(fields, shown.Keys);
        foreach (var (name, field) in shown)
        {
            if (!fields.TryGetValue(name, out var made))
            {
                fields[name] = made = row.Copy(rows).Get<DebugPanelField>()!;
                hasChanged = true;
            }

            made.Show(field, ColourOf(field.Category));
        }

        // A new value in an existing row doesn't lead to sorting, since the order depends on
        // category and name alone.
        if (hasChanged)
            Start(SortFields());
        // While locked, the category buttons may lag behind; the first late frame after unlocking
        // catches up.
        if (!uiLock)
            ShowCategories();
    }

    private static bool Drop<T>(Dictionary<string, T> made, IEnumerable<string> wanted) where T : Component
    {
        // Listed first, so that the loop doesn't walk the keys while it removes them, and the
        // count is still known at the end.
        var gone = made.Keys.Except(wanted).ToList();
        foreach (var name in gone)
        {
            made[name].Object.Destroy();
            made.Remove(name);
        }

        return gone.Count > 0;
    }

    // Frames first, then by category and name.
    private IEnumerator<Wait> SortFields()
    {
        // The names are read after this wait, so the order covers the rows that exist at the
        // frame's end.
        yield return Wait.FrameEnd;
        foreach (var (index, name) in fields.Keys.Order(Comparer<string>.Create(Compare)).Index())
            fields[name].Object.Index = index;
    }

    private int Compare(string one, string other)
    {
        // A row can outlast its parameter until the next late frame, for instance after Clear, so
        // either may be null here.
        var (first, second) = (panel.Parameters.GetValueOrDefault(one), panel.Parameters.GetValueOrDefault(other));
        // Tuples compare part by part, and false comes before true: (false, "System", "FPS")
        // stands before (true, "Error", ...). The name decides within a category.
        return (first?.Category != DebugPanel.System, first?.Category ?? "", one).CompareTo((second?.Category != DebugPanel.System, second?.Category ?? "", other));
    }

    private void ShowCategories()
    {
        Drop(buttons, panel.Categories.Keys);
        foreach (var (name, isShown) in panel.Categories)
        {
            if (!buttons.TryGetValue(name, out var button))
            {
                buttons[name] = button = categoryButton.Copy(categoryArea).Get<Button>()!;
                button.Object.Get<Label>()!.text = name.Length > 0 ? name : "-";
                // Looks the state up at each tap; isShown would still hold the value from when the
                // button was made.
                button.Clicked = () => panel.Categories[name] = !panel.Categories[name];
            }

            var colour = ColourOf(name);
            // A hidden category keeps its hue at half brightness, so its button can still be told
            // apart.
            button.colour = (isShown ? colour : Color.Lerp(colour, Color.Black, 0.5f)).Fade(ButtonStrength);
        }
    }

    /// <summary>
    /// With a multiplier of 0.5 the locked overlay is half as strong and lets touches go; unlocked,
    /// it is back at 1.
    /// </summary>
    private void Lock(bool isLocked)
    {
        uiLock = isLocked;
        controls.Shown = categoryArea.Shown = !isLocked;
        (overlay.opacity, overlay.takesTouches) = (isLocked ? panel.lockAlphaMultiplier : 1, !isLocked);
    }

    private Color ColourOf(string category) => category switch
    {
        DebugPanel.System => systemColor,
        DebugPanel.Warning => warningColor,
        DebugPanel.Error => errorColor,
        _ => Color.White,
    };
}

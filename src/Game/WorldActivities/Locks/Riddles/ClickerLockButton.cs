/*
 * Lets one board of a ClickerLock grow in, take presses, show how it was judged and shrink away.
 * Rise must come first, since it writes the label and ties the press to its owner. After that Look
 * keeps the picture, IsFound and CanBeTapped in step. BoardPost hands a press on the post to the
 * board's own button.
 */
namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>A board with a word or a picture on it.</summary>
public sealed class ClickerLockButton : Component
{
    private const double RiseTime = 0.4;

    public bool correct;
    public string text = "";

    public required Button clickerButton;
    public required Label label;
    public required Art rest;
    public required Art picked;
    public required Art no;

    /// <summary>Heard when it is touched: not everybody can read it.</summary>
    public Clip? Word => Run.Content.FindLine(text);

    public bool IsFound { get; private set; }

    public bool CanBeTapped { get => clickerButton.isInteractive; set => clickerButton.isInteractive = value; }

    internal void Rise(ClickerLock owner)
    {
        label.text = text;
        Look(found: false);
        clickerButton.Clicked = () => owner.ClickedOn(this);
        Object.Scale = new Vector3(1, 0.05f, 1);
        Object.TweenScale(1, RiseTime).Eased(Ease.OutBack);
    }

    internal void Look(bool found)
    {
        (IsFound, CanBeTapped) = (found, !found);
        clickerButton.art = clickerButton.off = found ? picked : rest;
    }

    internal void ShakeHead(double seconds)
    {
        // Only the picture changes: IsFound and CanBeTapped keep their values, and the refused
        // picture stays until Look is called again.
        clickerButton.art = clickerButton.off = no;
        Object.Shake(new Vector2(0.12f, 0), seconds, swings: 6, randomness: 0);
    }

    internal void Sink(double seconds)
    {
        // Taps end before the shrinking starts, as the object is destroyed when the tween is over.
        CanBeTapped = false;
        Object.TweenScale(new Vector3(1, 0, 1), seconds).Eased(Ease.InBack).Then(Object.Destroy);
    }
}

/// <summary>The post of a board is as good as the board.</summary>
public sealed class BoardPost : Component
{
    public required Button board;

    protected override void OnPress(Touch touch)
    {
        if (board.CanBeUsed)
            board.Click();
    }
}

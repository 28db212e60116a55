/*
 * Shows a message with up to three buttons in one box that is used again and again. Setup finds or
 * makes the box, an Add method stores the callbacks and lets Tell set the texts and buttons, and a
 * click hides the box and runs the stored callback. The box is hidden and not destroyed, so what
 * one message sets stays until another replaces it. OnDestroyBox here therefore skips what the
 * base does: it neither clears currentBaseBox nor calls OnCloseBox.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Tells the player something, and may ask him. There is one at a time.</summary>
public sealed class ConfirmBox : BaseBox
{
    private static readonly PerVisit<GameObject?> instance = new();

    public required GameObject noButton;
    public required GameObject yesButton;
    public GameObject? closeButton;
    public required GameObject yesLabel;
    public required GameObject noLabel;
    public required GameObject messageLabel;

    /// <summary>Dims the game behind it.</summary>
    public required GameObject blackGround;

    /// <summary>
    /// AddMessage and AddMessageYes leave older callbacks standing, but they hide the buttons that
    /// would call them.
    /// </summary>
    private Context.OnDeletegateObject? _onYesClick;
    private Context.OnDeletegateObject? _onNoClick;
    private object? _yesObject;
    private object? _noObject;

    /// <summary>The box, made when the scene first needs it.</summary>
    public static ConfirmBox Setup()
    {
        // The stored box may have been destroyed since, so it is asked whether it still exists,
        // and a new one is made if not.
        if (!instance.Value.Exists())
            instance.Value = Make(PathPrefabs.CONFIRM_POPUP);
        return instance.Value!.Get<ConfirmBox>()!;
    }

    /// <summary>Something to read, with nothing to choose.</summary>
    public ConfirmBox AddMessage(string str, string yes = "", string no = "") => Tell(str, yes, no, hasYes: false, hasNo: false, hasClose: true);

    /// <summary>
    /// With a null callback the button just closes the box.
    /// </summary>
    public ConfirmBox AddMessageYes(string str, Context.OnDeletegateObject? onYesClick, object? yesObject = null, string yes = "Yes")
    {
        (_onYesClick, _yesObject) = (onYesClick, yesObject);
        // The null leaves the old text on the "no" label, which can't be seen while its button is
        // hidden.
        return Tell(str, yes, null, hasYes: true, hasNo: false, hasClose: false);
    }

    public ConfirmBox AddOkMessage(string str, Context.OnDeletegateObject? onYesClick, object? yesObject = null, string yes = "Yes") =>
        AddMessageYes(str, onYesClick, yesObject, yes);

    /// <summary>
    /// If showClose is set, the player can leave without an answer: closing runs neither callback.
    /// </summary>
    public ConfirmBox AddMessageYesNo(
        string str, Context.OnDeletegateObject? onYesClick, object? yesObject, Context.OnDeletegateObject? onNoClick, object? noObject,
        string yes = "Yes", string no = "No", bool showClose = false)
    {
        (_onYesClick, _yesObject, _onNoClick, _noObject) = (onYesClick, yesObject, onNoClick, noObject);
        return Tell(str, yes, no, hasYes: true, hasNo: true, hasClose: showClose);
    }

    public ConfirmBox EnableBackground()
    {
        blackGround.Shown = true;
        return this;
    }

    [Callable]
    public void OnClickYesButton()
    {
        // Hidden first, because the callback may put its own message into this same box. In the
        // other order that new message would be hidden at once.
        OnDestroyBox();
        _onYesClick?.Invoke(_yesObject);
    }

    [Callable]
    public void OnClickNoButton()
    {
        OnDestroyBox();
        _onNoClick?.Invoke(_noObject);
    }

    /// <summary>Only away: the next message takes the same box.</summary>
    public override void OnDestroyBox() => OnHide();

    public void SelftDestroy() { }

    public void Destroy() { }

    private ConfirmBox Tell(string message, string yes, string? no, bool hasYes, bool hasNo, bool hasClose)
    {
        OnShow();
        EnableBackground();
        (yesButton.Shown, noButton.Shown) = (hasYes, hasNo);
        // The template may come without a close button, and then hasClose has no effect.
        closeButton?.Shown = hasClose;
        messageLabel.Get<Label>()!.text = message;
        yesLabel.Get<Label>()!.text = yes;
        if (no is not null)
            noLabel.Get<Label>()!.text = no;
        return this;
    }
}

/*
 * Teaches one jump in three steps that learnStatus keeps in order. The runner's touch stops him
 * and begins the animations; OnScaleUp then shows and speaks the prompt; OnFrame waits for a
 * press, makes the runner act and takes the prompt away. As actived is never reset, each bat does
 * this once.
 */
namespace Lumenwise.Platformer.Things;

/// <summary>Stops the runner once, and lets him go with the next tap: so he learns to jump.</summary>
public sealed class TQBat : Component
{
    public enum Learn { NotLearn, Learning, Learned }

    public required Label message;

    private bool actived;
    private Animator animator = null!;
    private Animator? blackWindow;
    private TQPlayer? player;

    public Learn learnStatus { get; private set; }

    [Callable]
    public void OnScaleUp()
    {
        if (actived) // by a tap in this very moment
            return;

        TQPlayer.TapToStart(true, "Tap to go on!");
        message.text = "Tap to jump!";
        Spoken.Say(message.text);
    }

    [Callable]
    public void OnScaleDown() => message.text = "...";

    protected override void OnCreated() => (animator, blackWindow) = (Object.Get<Animator>()!, Run.Root.Find("Black Window")?.Get<Animator>());

    protected override void OnContactBegin(Contact contact)
    {
        if (actived || learnStatus == Learn.Learning || contact.Player() is not { } comer)
            return;

        (player, learnStatus) = (comer, Learn.Learning);
        animator.Fire("scale_up");
        blackWindow?.Fire("fade_in");
        player.Stop();
    }

    protected override void OnFrame()
    {
        // A press counts from the touch on, even before OnScaleUp has come; that method then sees
        // actived and leaves the prompt hidden.
        if (actived || learnStatus != Learn.Learning || !TQGameManager.instance.IsPressed)
            return;

        (actived, learnStatus) = (true, Learn.Learned);
        // The runner may be gone by now; the prompt and the dark must go all the same.
        if (player.Exists())
            player.Action();
        TQPlayer.TapToStart(false, "Tap to go on!");
        animator.Fire("scale_down");
        blackWindow?.Fire("fade_out");
    }
}

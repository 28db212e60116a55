/*
 * Swaps the label's words while its animator fades, and has them read aloud only on the first
 * frame.
 */
namespace Lumenwise.Platformer.Screens;

/// <summary>Says what a tap does now.</summary>
public sealed class TQTapToStart : Component
{
    public enum Fade { FadeInOut, FadeOut }

    private Label Message => Object.Get<Label>()!;

    public void SetFade(Fade f, string message)
    {
        // An undefined number changes neither fade nor words.
        if (!Enum.IsDefined(f))
            return;

        Object.Get<Animator>()!.Fire(f == Fade.FadeOut ? "fade_out" : "fade_in_out");
        Message.text = message;
    }

    protected override void OnFirstFrame() => Spoken.Say(Message.text!);
}

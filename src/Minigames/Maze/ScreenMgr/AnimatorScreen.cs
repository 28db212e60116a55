/*
 * Plays one animator state as the screen comes and another as it goes, and reports the end when
 * the state's length has passed.
 */
namespace ScreenMgr;

/// <summary>Comes and goes by an animator's states.</summary>
public sealed class AnimatorScreen : BaseScreen
{
    public required Animator animator;
    public string animationIn = "In";
    public string animationOut = "Out";

    protected override void OnAnimationIn() => Play(animationIn, OnAnimationInEnd);

    protected override void OnAnimationOut() => Play(animationOut, OnAnimationOutEnd);

    private void Play(string state, Action end)
    {
        animator.Play(state, anew: true);
        Start(WaitForEnd(end), anew: true);
    }

    private IEnumerator<Wait> WaitForEnd(Action end)
    {
        yield return Wait.Frame;
        // The length is read here, a frame after Play, and not when Play was called.
        yield return Wait.Seconds(animator.Length);

        end();
    }
}

/*
 * Helps components with a ray test, timed log lines, colour changes over time and guarded animator
 * values. The fades and the flicker are iterators, so no colour changes until a caller steps them.
 * Fade does the work for images, texts and sprites, and Mixed computes each of its colours. The
 * animator setters first ask HasParameterOfType and leave a name alone that no change in the
 * animation uses.
 */
namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public static class VexelTools
{
    /// <param name="debug">The ray is never shown: the gallery shows what stands where.</param>
    public static RayHit? VexelRayCast(Vector2 rayOriginPoint, Vector2 rayDirection, float rayDistance, LayerMask mask, bool debug = false, Color color = default) =>
        Run.Current.Physics.FirstHit(rayOriginPoint, rayOriginPoint + Vector2.Normalize(rayDirection) * rayDistance, mask);

    public static void DebugLogTime(string message) => Run.Current.Log.Write($"{Run.Current.Clock.GameTime} {message}");

    public static IEnumerator<Wait> FadeImage(Image target, float duration, Color color) => Fade(target, duration, color);

    public static IEnumerator<Wait> FadeText(Label target, float duration, Color color) => Fade(target, duration, color);

    /// <summary>The only one that ends exactly at that colour.</summary>
    public static IEnumerator<Wait> FadeSprite(Picture target, float duration, Color color)
    {
        var first = target.colour.A;
        // Stepped by hand, so that one more colour can be set after the last frame of the fade.
        for (var steps = Fade(target, duration, color); steps.MoveNext();)
            yield return steps.Current;
        if (target.Exists())
            target.colour = Mixed(color, first, 1);
    }

    /// <summary>Shows another colour again and again.</summary>
    /// <param name="flickerSpeed">Game seconds that each of the two is seen.</param>
    public static IEnumerator<Wait> Flicker(Drawn renderer, Color flickerColor, float flickerSpeed, float flickerDuration)
    {
        var (own, end) = (renderer.colour, Run.Current.Clock.GameTime + flickerDuration);
        while (renderer.Exists())
        {
            // The time is checked only while its own colour shows, so it ends in that colour and
            // can run over: with a speed of 0.2 and a duration of 0.5 the checks come at about 0,
            // 0.4 and 0.8.
            renderer.colour = own;
            if (Run.Current.Clock.GameTime >= end)
                yield break;

            yield return Wait.Seconds(flickerSpeed);
            renderer.colour = flickerColor;
            yield return Wait.Seconds(flickerSpeed);
        }
    }

    // Only what the animation asks for is set.
    public static void UpdateAnimatorBool(Animator animator, string parameterName, bool value)
    {
        if (animator.HasParameterOfType(parameterName, isNumber: false))
            animator.Set(parameterName, value);
    }

    public static void UpdateAnimatorFloat(Animator animator, string parameterName, float value)
    {
        if (animator.HasParameterOfType(parameterName, isNumber: true))
            animator.Set(parameterName, value);
    }

    /// <summary>
    /// HasParameterOfType knows only numbers and truth values, so a whole number can share the
    /// float's way.
    /// </summary>
    public static void UpdateAnimatorInteger(Animator animator, string parameterName, int value) => UpdateAnimatorFloat(animator, parameterName, value);

    private static IEnumerator<Wait> Fade(Drawn target, float duration, Color color)
    {
        var first = target.colour.A;
        // The share stops short of 1: with frames of 0.25 s and a duration of 1 the last is 0.75,
        // eased to about 0.84.
        for (var share = 0f; share < 1 && target.Exists(); share += (float)Run.Current.Clock.FrameTime / duration)
        {
            target.colour = Mixed(color, first, share * share * (3 - 2 * share));
            yield return Wait.Frame;
        }
    }

    /// <summary>
    /// Only the opacity slides; red, green and blue are the new ones from the first frame on.
    /// </summary>
    private static Color Mixed(Color color, byte first, float share) => color with { A = (byte)float.Lerp(first, color.A, share) };
}

public static class ExtensionMethods
{
    /// <summary>Whether the animation goes on by a value of this name, and by a number or a truth value.</summary>
    public static bool HasParameterOfType(this Animator animator, string name, bool isNumber) => animator.animations.changes.Exists(change =>
        (change.when == name || change.unless == name) && isNumber == ((change.above ?? change.below ?? change.equals) is not null));
}

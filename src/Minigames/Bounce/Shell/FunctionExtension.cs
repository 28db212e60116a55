/*
 * Short helpers for colour and opacity, and one that picks from a list with the run's own random
 * source.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

public static class FunctionExtension
{
    /// <summary>All pictures from here down.</summary>
    public static void ChangeColorRecursive(this GameObject parent, Color color)
    {
        // Objects without a picture are passed over.
        foreach (var member in parent.Branch())
            member.Get<Picture>()?.colour = color;
    }

    /// <summary>White, whatever is asked for.</summary>
    public static Color TryParseColorString(string colorString) => Color.White;

    /// <summary>
    /// Fade returns a new colour, so it has to be assigned back.
    /// </summary>
    public static void SetAlpha(this Image image, float alpha) => image.colour = image.colour.Fade(alpha);

    public static void SetAlpha(this Picture spriteRenderer, float alpha) => spriteRenderer.colour = spriteRenderer.colour.Fade(alpha);

    /// <summary>
    /// A group has an opacity of its own, so the colours of its members stay untouched.
    /// </summary>
    public static void SetAlpha(this Group canvasGroup, float alpha) => canvasGroup.opacity = alpha;

    /// <summary>The type's default for an empty list.</summary>
    public static T? GetRandomElement<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : Run.Current.Random.Pick(list);
}

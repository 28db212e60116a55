namespace Lumenwise.Adventure.Actions;

/// <summary>Lets the picture fade out, or in again.</summary>
[Title("Fade", "Camera")]
public sealed class ActionFade : AdventureAction
{
    public required bool isOut;

    /// <summary>Game seconds.</summary>
    public double seconds = 0.5;

    public bool waits = true;

    private Tween? fading;

    protected internal override bool IsFinished => !waits || fading is not { HasEnded: false };

    protected override void Act() => fading = Run.Newest<MainCamera>()?.Fade(isOut ? 1 : 0, seconds);
}

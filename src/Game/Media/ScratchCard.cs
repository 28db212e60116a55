namespace Lumenwise.Game.Media;

/// <summary>Lets fingers rub its object's <see cref="Cover"/> away, each on its own way. The mouse is the first of them.</summary>
public sealed class ScratchCard : Component
{
    private const int Fingers = 9;

    /// <summary>The stone of a lesson: only while its <see cref="ScratchCardManager"/> lets it.</summary>
    public bool spellLearningScratchCard;

    /// <summary>The mist over a tale's picture: always.</summary>
    public bool wizardsTaleScratchCard;

    /// <summary>How wide a finger rubs, in view points.</summary>
    public float brush = 90;

    private readonly Dictionary<int, Vector2> lastPoints = [];

    /// <summary>A finger is down, or was until this frame.</summary>
    public bool IsScratching { get; private set; }

    private bool CanScratch => wizardsTaleScratchCard || (spellLearningScratchCard && Manager is { CanScratch: true });

    private ScratchCardManager? Manager => Object.Above<ScratchCardManager>();

    protected override void OnDisabled()
    {
        lastPoints.Clear();
        IsScratching = false;
    }

    protected override void OnFrame()
    {
        var (cover, canScratch) = (Object.Get<Cover>()!, CanScratch);
        IsScratching = false;
        foreach (var touch in Run.Input.Touches)
        {
            if (touch.Finger >= Fingers)
                continue;

            IsScratching |= touch == Run.Input.Leader;
            var point = cover.FromOwn(Object.Frame!.FromView(touch.At));
            if (canScratch)
                cover.Rub(lastPoints.GetValueOrDefault(touch.Finger, point), point, brush);
            if (touch.Phase == TouchPhase.Ended)
                lastPoints.Remove(touch.Finger);
            else
                lastPoints[touch.Finger] = point;
        }
    }
}

namespace Lumenwise.Game.Reading.Casters;

// A caster of several parts: each right answer lets its bar rise.
public sealed partial class SpellCaster
{
    private const double ShareOfSuccess = 0.75;
    private const double TimeOfSuccess = 3;

    /// <summary>So many right answers fill the bar.</summary>
    public int maxHealth = 1;

    /// <summary>From there the player touches its parts: he hides none of them.</summary>
    public Marker? standAt;

    /// <summary>How high the bar is, and how high when it is full.</summary>
    public float currentHealthBarScale;

    public float localScale = 1;

    /// <summary>Played when the bar is full.</summary>
    public string finalStateAnimation = "";

    /// <summary>Behind the bar.</summary>
    public GameObject? objectHealthBarBG;

    /// <summary>Grows upwards from its foot.</summary>
    public GameObject? objectHealthBar;

    /// <summary>Its parts, in the order of what they ask. They sleep while nobody is near.</summary>
    public List<GameObject> ChildGameObjects => [.. Object.Branch().Where(member => member.Get<SpellCaster_SubHotspot>() is not null)];

    private float IncreaseFactor => localScale / maxHealth;

    /// <summary>Of a caster of several parts alone.</summary>
    public void ToggleHealthBar(bool state)
    {
        if (IsSingle)
            return;

        objectHealthBarBG?.Shown = state;
        objectHealthBar?.Shown = state;
        if (state)
            RaiseBarTo(currentHealthBarScale);
    }

    internal void ShowOnly(GameObject part)
    {
        foreach (var other in ChildGameObjects)
            other.Shown = other == part;
    }

    private void ShowParts(bool isShown)
    {
        ObjectHotspot?.Enabled = !isShown;
        foreach (var part in ChildGameObjects)
            part.Shown = isShown;
    }

    private void PrepareParts()
    {
        if (IsSingle)
            return;

        foreach (var part in ChildGameObjects)
            part.Shown = false;
        ToggleHealthBar(false);
    }

    private void LowerBar()
    {
        if (!IsSingle)
            RaiseBarTo(Math.Max(0, currentHealthBarScale - IncreaseFactor));
    }

    private void RaiseBar()
    {
        RaiseBarTo(Math.Min(localScale, currentHealthBarScale + IncreaseFactor));
        var isFull = currentHealthBarScale >= localScale;
        foreach (var part in ChildGameObjects)
            part.Shown = !isFull;
        if (isFull)
            Start(EndFull());
    }

    private void RaiseBarTo(float height)
    {
        currentHealthBarScale = height;
        if (objectHealthBar is { } bar)
            bar.Scale = bar.Scale with { Y = height };
    }

    private IEnumerator<Wait> EndFull()
    {
        yield return Wait.Frame; // it cheers by then
        yield return Wait.Seconds(ShareOfSuccess * (ObjectAnimator is { Length: > 0 } cheering && successAnimation.Length > 0 ? cheering.Length : TimeOfSuccess));
        Play(finalStateAnimation);
        ToggleHealthBar(false);
    }
}

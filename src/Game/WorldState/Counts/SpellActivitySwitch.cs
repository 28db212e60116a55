namespace Lumenwise.Game.WorldState.Counts;

/// <summary>Turns its hotspot on when it has been counted up often enough since the scene came.</summary>
public abstract class SpellActivitySwitch : Component
{
    public int count;
    public required int countNeeded;
    public Picture? spriteRenderer;

    [Callable]
    public void IncrementCount()
    {
        if (count < countNeeded && ++count == countNeeded)
            EnableSpellActivityInteraction();
    }

    /// <summary>Turns it off again, until it has been counted up as often once more.</summary>
    [Callable]
    public void CountAnew()
    {
        count = 0;
        Object.Get<Hotspot>()?.Enabled = false;
        if (spriteRenderer.Exists())
            spriteRenderer.Enabled = false;
    }

    [Callable]
    public void EnableSpellActivityInteraction()
    {
        if (Object.Get<Hotspot>() is { } hotspot)
        {
            hotspot.Enabled = true;
            if (hotspot.use is [var first, ..])
                first.enabled = true;
        }

        if (spriteRenderer.Exists())
            spriteRenderer.Enabled = true;
    }
}

public sealed class enableSpellActivity : SpellActivitySwitch;

/// <summary>The same once more, so that an object can count two things.</summary>
public sealed class enableSpellActivityA : SpellActivitySwitch;

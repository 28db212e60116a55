namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>Here and there the ground has a fold. A place always has the same.</summary>
public sealed class GroundMark : Component
{
    public required Art marks;

    /// <summary>One of so many cells has one.</summary>
    public int rarity = 9;

    protected override void OnFirstFrame()
    {
        var (column, row) = ((int)Object.WorldPosition.X, (int)-Object.WorldPosition.Y);
        if ((column * (3 * column + row) + 7 * row) % rarity == 0)
            Object.Get<Picture>()!.art = marks;
    }
}

namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>Spells the chosen letters above the wheel. When the finger is lifted its tiles tell what has become of the word.</summary>
public sealed class Preview : Component
{
    /// <summary>A tile for each letter of the wheel, named after it.</summary>
    public required GameObject tiles;

    public required Animator look;

    /// <summary>What the tiles are made of in each state.</summary>
    public required Dictionary<string, Art> cards;

    public void Clear()
    {
        foreach (var tile in tiles.Children)
            tile.Shown = false;
        Play("SelectedLettersVisibleIdle");
    }

    public void Add(string letter)
    {
        foreach (var tile in tiles.Children)
            if (!tile.Shown && tile.Name == letter)
            {
                tile.Index = tiles.Children.Length - 1;
                tile.Shown = true;
                return;
            }
    }

    public void DropLast()
    {
        for (var i = tiles.Children.Length - 1; i >= 0; i--)
            if (tiles.Children[i].Shown)
            {
                tiles.Children[i].Shown = false;
                return;
            }
    }

    public void Play(string state)
    {
        foreach (var tile in tiles.Children)
            tile.Get<Image>()!.art = cards[state];
        look.Play(state, anew: true);
    }
}

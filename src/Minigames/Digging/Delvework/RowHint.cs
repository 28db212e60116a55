namespace Delvework;

/// <summary>The hand shows a child who does nothing which button leads to the gold, in the first levels.</summary>
public sealed class RowHint : Component
{
    private const int Levels = 3;

    // So many columns ahead there is still time, and no farther he looks.
    private const int Nearest = 2;
    private const int Farthest = 5;

    public required GameObject down;
    public required GameObject up;

    private Player? watched;

    protected override void OnFrame()
    {
        if (Run.Newest<Player>() is { } player && player != watched)
            Watch(player);
    }

    private void Watch(Player player)
    {
        watched = player;
        var hand = Object.Get<HelpingHand>()!;
        if (SimpleGameUI.instance is { } shell && shell.GetCurrentLevel() <= Levels && player.settings!.scrollEnabled)
            hand.Watch(() => FindButton(player) is { } button ? (button, null) : null, atOnce: true);
        else
            hand.Rest();
    }

    private GameObject? FindButton(Player player)
    {
        if (!player.Exists() || player.settings is not { layer: { } layer } settings)
            return null;

        var at = player.Object.WorldPosition;
        for (var x = Nearest; x <= Farthest; x++)
        {
            if (IsGold(x, 0))
                return null;
            for (var y = 1; y <= 2; y++)
                if (IsGold(x, y) || IsGold(x, -y))
                    return IsGold(x, y) ? up : down;
        }

        return null;

        bool IsGold(int columns, int rows) => layer.GetTile(at.X + columns, at.Y + rows) is { } tile && settings.GetPoints(tile.Object.Name) > 0;
    }
}

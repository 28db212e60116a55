namespace Delvework;

/// <summary>The hand shows a child which button helps: in the first levels to the gold, before a wall round it, and after a lost try past what is dangerous.</summary>
public sealed class RowHint : Component
{
    private const int GoldLevels = 3;

    // So many columns ahead there is still time, and no farther he looks.
    private const int Nearest = 2;
    private const int Farthest = 5;

    // In game seconds: whoever stands longer knows no way.
    private const double Patience = 1;

    public required GameObject down;
    public required GameObject up;

    private bool hasLost;
    private int level;
    private Func<Player, int>? offered;
    private Vector3 place;
    private double since;
    private bool wasTouched;
    private Player? watched;

    protected override void OnFrame()
    {
        if (Run.Newest<Player>() is not { settings: { } settings } player)
            return;

        if (player != watched && settings.scrollEnabled && SimpleGameUI.instance is { } shell)
            (hasLost, level) = (shell.GetCurrentLevel() == level, shell.GetCurrentLevel());
        var (at, now, isTouched) = (player.Object.WorldPosition, Run.Clock.GameTime, Run.Input.IsAnythingHeld);
        if (at != place || isTouched)
            (place, since) = (at, now);

        Func<Player, int>? way = !settings.scrollEnabled ? null
            : now > since + Patience ? WayOut.RoundWall
            : level <= GoldLevels ? FindGold
            : hasLost ? WayOut.FromDanger
            : null;
        if (player != watched || way != offered || way == WayOut.FromDanger && wasTouched && !isTouched)
            Offer(player, way);
        (watched, wasTouched) = (player, isTouched);
    }

    private static int FindGold(Player player)
    {
        var (settings, at) = (player.settings!, player.Object.WorldPosition);
        for (var x = Nearest; x <= Farthest; x++)
        {
            if (IsGold(x, 0))
                return 0;
            for (var y = 1; y <= 2; y++)
                if (IsGold(x, y) || IsGold(x, -y))
                    return IsGold(x, y) ? 1 : -1;
        }

        return 0;

        bool IsGold(int columns, int rows) => settings.layer!.GetTile(at.X + columns, at.Y + rows) is { } tile && settings.GetPoints(tile.Object.Name) > 0;
    }

    private void Offer(Player player, Func<Player, int>? way)
    {
        offered = way;
        var hand = Object.Get<HelpingHand>()!;
        if (way is null)
            hand.Rest();
        else
            hand.Watch(() => player.Exists() && way(player) is not 0 and var side ? (side > 0 ? up : down, null) : null, atOnce: true);
    }
}

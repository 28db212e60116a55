namespace Delvework;

/// <summary>The hand shows a child which button helps: in the first levels the one that leads to the gold, and in every level the one that leads round a wall.</summary>
public sealed class RowHint : Component
{
    private const int Levels = 3;

    // So many columns ahead there is still time, and no farther he looks.
    private const int Nearest = 2;
    private const int Farthest = 5;

    // In game seconds: whoever stands longer knows no way.
    private const double Patience = 1;

    public required GameObject down;
    public required GameObject up;

    private bool isLost;
    private Vector3 place;
    private double since;
    private Player? watched;

    private HelpingHand Hand => Object.Get<HelpingHand>()!;

    protected override void OnFrame()
    {
        if (Run.Newest<Player>() is not { } player)
            return;

        var (at, now) = (player.Object.WorldPosition, Run.Clock.GameTime);
        if (player != watched || at != place || Run.Input.Touches.Count > 0)
        {
            if (player != watched || isLost)
                LeadToGold(player);
            (watched, place, since, isLost) = (player, at, now, false);
        }
        else if (!isLost && now > since + Patience && player.settings!.scrollEnabled)
        {
            isLost = true;
            Hand.Watch(() => FindWay(player) is { } button ? (button, null) : null, atOnce: true);
        }
    }

    private void LeadToGold(Player player)
    {
        if (SimpleGameUI.instance is { } shell && shell.GetCurrentLevel() <= Levels && player.settings!.scrollEnabled)
            Hand.Watch(() => FindGold(player) is { } button ? (button, null) : null, atOnce: true);
        else
            Hand.Rest();
    }

    private GameObject? FindGold(Player player)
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

    private GameObject? FindWay(Player player) => !player.Exists() ? null : WayRound.Find(player) switch { > 0 => up, < 0 => down, _ => null };
}

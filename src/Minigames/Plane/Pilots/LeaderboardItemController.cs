using System.Collections.Immutable;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;

/// <summary>A row of the list of pilots.</summary>
public sealed class LeaderboardItemController : Component
{
    // Of the first five.
    private static readonly ImmutableArray<Color> colours =
        [Colours.Of(0xff0000ff), Colours.Of(0xffeb04ff), Colours.Of(0x0000ffff), Colours.Of(0x00ff00ff), Colours.Of(0xff00ffff)];

    public required Label usernameTxt;
    public required Label scoreTxt;

    public void OnSetup(int rank, PlayerLeaderboardData data)
    {
        Object.Scale = Vector3.One;
        usernameTxt.text = $"{rank}. {data.Name}";
        scoreTxt.text = $"Score: {data.BestScore}";
        if (rank <= colours.Length)
            usernameTxt.colour = scoreTxt.colour = colours[rank - 1];
    }
}

using System.Collections.Immutable;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;

/// <summary>A row of the list of pilots.</summary>
public sealed class LeaderboardItemController : Component
{
    // Of the first five.
    private static readonly ImmutableArray<Color> colours =
        [Colours.Of(0xff0000ff), Colours.Of(0xffeb04ff), Colours.Of(0x0000ffff), Colours.Of(0x00ff00ff), Colours.Of(0xff00ffff)];

    /// <summary>No longer name has a place in any row.</summary>
    private const int Longest = 30;

    public required Label usernameTxt;
    public required Label scoreTxt;

    /// <summary>Lies behind colours that are too bright for paper.</summary>
    public required GameObject night;

    public void OnSetup(int rank, PlayerLeaderboardData data)
    {
        Object.Scale = Vector3.One;
        usernameTxt.text = $"{rank}. {data.Name}";
        for (var name = data.Name; name.Length > 1 && usernameTxt.Measure().X > usernameTxt.Object.Frame!.Size.X;)
            usernameTxt.text = $"{rank}. {name = name[..Math.Min(name.Length - 1, Longest)]}…";
        scoreTxt.text = $"Score: {data.BestScore}";
        if (rank <= colours.Length)
            usernameTxt.colour = scoreTxt.colour = colours[rank - 1];
        night.Shown = rank is 2 or 4;
    }
}

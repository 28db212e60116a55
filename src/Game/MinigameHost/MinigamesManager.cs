namespace Lumenwise.Game.MinigameHost;

/// <summary>Leads into mini-games and back.</summary>
public sealed class MinigamesManager : Component
{
    private static readonly PerRun<Minigames> minigame = new();
    private static readonly PerRun<MinigamesVersion> minigameVersion = new();
    private static readonly PerRun<string> minigameVariationName = new(() => "");

    public static ref Minigames Minigame => ref minigame.Value;
    public static ref MinigamesVersion MinigameVersion => ref minigameVersion.Value;
    public static ref string MinigameVariationName => ref minigameVariationName.Value;
}

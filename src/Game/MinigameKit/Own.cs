namespace Lumenwise.Game.MinigameKit;

/// <summary>How the preferences of mini-games are called that each child has for himself.</summary>
public static class Own
{
    /// <summary>"Ann_level" for Ann's "level". Ask anew each time: another child may play by now. Without a story there is none.</summary>
    public static string Key(string name) => $"{(Run.Current.Newest<GlobalVariables>() is null ? "" : Run.Current.Story.ProfileName)}_{name}";
}

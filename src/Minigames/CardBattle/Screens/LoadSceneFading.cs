namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>Leads from scene to scene, through black.</summary>
public sealed class LoadSceneFading : Component
{
    public const string Menu = "scn_menu";
    public const string Levels = "scn_select_level";
    public const string Battle = "scn_play";

    public required Curtain fading;

    public static LoadSceneFading instance => Run.Current.Newest<LoadSceneFading>()!;

    /// <summary>False while it leads somewhere already: then nothing happens.</summary>
    public static bool LoadScene(string sceneName)
    {
        if (instance.fading.IsLeading)
            return false;

        instance.fading.LeadTo(sceneName);
        return true;
    }
}

namespace Corvane.SimpleGameUI;

/// <summary>The first screen.</summary>
public sealed class Home : Component;

/// <summary>The signs over a level that is played.</summary>
public sealed class InGame : Component
{
    public GameObject? pauseButton;
}

/// <summary>Tells what the game is about.</summary>
public sealed class About : Component;

public sealed class GameOver : Component;

public sealed class Pause : Component;

/// <summary>Sound and the like. In files it is a <see cref="SettingsScreen"/>: there "Settings" are those of a level.</summary>
public abstract class Settings : Component;

public sealed class SettingsScreen : Settings;

/// <summary>Asks whether to begin all over again.</summary>
public sealed class Reset : Component
{
    /// <summary>Tells which level comes then.</summary>
    public Label? levelText;
}

/// <summary>Between two levels.</summary>
public sealed class Loader : Component
{
    public ProgressBar? progressBar;
    public Label? progressText;
}

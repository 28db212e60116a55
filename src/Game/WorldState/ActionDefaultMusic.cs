namespace Lumenwise.Game.WorldState;

public enum DefaultMusicAction { Play, Stop }

/// <summary>Plays or stops the place's own music, if it has some.</summary>
[Title("Default Music")]
public sealed class ActionDefaultMusic : AdventureAction
{
    public DefaultMusicAction action;

    protected override void Act()
    {
        if (Run.Scenes.Current.Get<SceneSettings>()?.music is { } music)
            Run.Sound.PlayMusic(action == DefaultMusicAction.Play ? music : null);
    }
}

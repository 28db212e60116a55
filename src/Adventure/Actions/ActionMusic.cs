namespace Lumenwise.Adventure.Actions;

/// <summary>Fades over to another tune; without one, to silence.</summary>
[Title("Music", "Sound")]
public sealed class ActionMusic : AdventureAction
{
    public Clip? music;

    protected override void Act() => Run.Sound.PlayMusic(music);
}

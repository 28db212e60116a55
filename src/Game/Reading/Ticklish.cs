namespace Lumenwise.Game.Reading;

/// <summary>Lies over somebody on a screen. Whoever touches him sees what he does then: one thing after the other.</summary>
public sealed class Ticklish : Component
{
    /// <summary>He stands somewhere below it.</summary>
    public required GameObject who;

    /// <summary>What his animator plays.</summary>
    public List<string> states = ["hop", "surprised", "wave"];

    public Clip? sound;

    private int touches;

    protected override void OnPress(Touch touch)
    {
        if (sound is not null)
            Run.Sound.Play(sound);
        who.FindBelow<Animator>()?.Play(states[touches++ % states.Count], anew: true);
    }
}

namespace Lumenwise.Game.Reading;

/// <summary>Lies over somebody on a screen. Whoever touches him sees what he does then: one thing after the other.</summary>
public sealed class Ticklish : Component
{
    /// <summary>He stands somewhere below it.</summary>
    public required GameObject who;

    /// <summary>Of somebody who is not there from the beginning.</summary>
    public string hisName = "";

    /// <summary>What his animator plays.</summary>
    public List<string> states = ["hop", "surprised", "wave"];

    public Clip? sound;

    private int touches;

    protected override void OnPress(Touch touch)
    {
        if ((hisName.Length > 0 ? who.Find(hisName) : who) is not { } figure)
            return;

        Run.Sound.Play(sound);
        var state = states[touches++ % states.Count];
        if (figure.FindBelow<Lively>() is { } lively)
            lively.Play(state); // and then goes on with what he did
        else
            figure.FindBelow<Animator>()?.Play(state, anew: true);
    }
}

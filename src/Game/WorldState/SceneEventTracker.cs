using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldState;

/// <summary>Logs that the player has come to a place, and begins what happens there first.</summary>
public sealed class SceneEventTracker : Component
{
    /// <summary>Game seconds from the scene until it is logged.</summary>
    private const double Delay = 1;

    public EventMapState mapState;
    public bool runActionListOnStart;
    public ActionList? actionListOnStart;

    protected override void OnEnabled()
    {
        if (runActionListOnStart)
            actionListOnStart?.Play();
    }

    protected override void OnFirstFrame() => Start(Track());

    private IEnumerator<Wait> Track()
    {
        yield return Wait.Seconds(Delay);
        var (scene, story) = (Run.Scenes.Current.Name, Run.Story);
        if (scene == "QEV_Introduction" ? !story.IsGameInProgress : story.IsInputSuppressed)
            yield break;

        Chronicle.Tell($"{Chronicle.Prefix}MapState", scene, $"{mapState}");
        Run.Log.Write($"{Chronicle.Prefix}MapState");
    }
}

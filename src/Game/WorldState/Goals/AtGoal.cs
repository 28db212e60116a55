namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Plays a list as the story comes to a goal. Whoever loads a game there has heard it already.</summary>
public sealed class AtGoal : Component
{
    [GoalNumber] public required int goal;
    public required ActionList run;

    /// <summary>What the list is told.</summary>
    [Told(nameof(run))] public List<object> with = [];

    protected override void OnEnabled() => AnnouncementManager.OnGoalAvailable += Hear;
    protected override void OnDisabled() => AnnouncementManager.OnGoalAvailable -= Hear;

    // A goal that is taken back is told as a false 0.
    private void Hear(bool isAvailable, int index)
    {
        if (index == goal && (isAvailable || index > 0))
            Start(Play());
    }

    // The list may ask for the goal, or lead to the next one: so this one must stand first.
    private IEnumerator<Wait> Play()
    {
        yield return Wait.Frame;
        run.Play(with);
    }
}

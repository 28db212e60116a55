namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Plays a piece of the story when the player is near, and perhaps another when he is not.</summary>
public sealed class AnnounceDistance : Component
{
    /// <summary>Game seconds from one look to the next.</summary>
    private const double LookTime = 1.5;

    /// <summary>Looks once when it is enabled.</summary>
    public bool checkInScript;

    public bool checkPlayerNotInDistance;

    /// <summary>In units, flat. Without one nothing is played.</summary>
    public int announceDistance;

    public bool runActionListAfterComplete;
    public bool runInteractiontAfterComplete;
    public ActionList? runActionList;
    public ActionList? runActionListForPlayerNotInDistance;
    public ActionList? runInteraction;
    public ActionList? runInteractionForPlayerNotInDistance;

    private bool playerNotInRange;

    public int CurrentDistance => announceDistance;

    /// <summary>Looks now.</summary>
    [Callable]
    public void CheckPlayerDistance(int distance)
    {
        announceDistance = distance;
        if (distance <= 0)
            return;
        if (IsNear)
            Play(runActionList, runInteraction);
        else if (playerNotInRange)
            Play(runActionListForPlayerNotInDistance, runInteractionForPlayerNotInDistance);
    }

    /// <summary>Looks again and again, until the distance is 0.</summary>
    [Callable]
    public void CheckPlayerInDistance(int distance)
    {
        announceDistance = distance;
        Start(Watch(), anew: true);
    }

    protected override void OnEnabled()
    {
        playerNotInRange = checkPlayerNotInDistance;
        if (checkInScript)
            CheckPlayerDistance(announceDistance);
    }

    private bool IsNear => Object.DistanceTo(Player.Instance) <= announceDistance;

    private IEnumerator<Wait> Watch()
    {
        yield return Wait.Seconds(LookTime);
        while (announceDistance > 0)
        {
            if (IsNear)
            {
                Play(runActionList, runInteraction);
                playerNotInRange = checkPlayerNotInDistance;
            }
            else if (playerNotInRange)
            {
                playerNotInRange = false;
                Play(runActionListForPlayerNotInDistance, runInteractionForPlayerNotInDistance);
            }

            yield return Wait.Seconds(LookTime);
        }
    }

    private void Play(ActionList? list, ActionList? interaction)
    {
        if (runActionListAfterComplete)
            list?.Play();
        else if (runInteractiontAfterComplete)
            interaction?.Play();
    }
}

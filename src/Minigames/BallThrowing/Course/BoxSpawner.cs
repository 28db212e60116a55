namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Boxes fall out of it in two rhythms. Of two that come at once, one falls behind the other.</summary>
public sealed class BoxSpawner : Component
{
    // In game seconds.
    private const double First = 1;
    private const double Quick = 3;
    private const double Slow = 5;

    private const float Room = 0.95f; // units that one needs for itself

    public required GameObject Box;

    private GameObject? last;

    protected override void OnFirstFrame()
    {
        Start(Spawn(Quick));
        Start(Spawn(Slow));
    }

    private IEnumerator<Wait> Spawn(double each)
    {
        yield return Wait.Seconds(First);
        while (true)
        {
            var at = Object.WorldPosition;
            if (last.Exists() && Vector3.Distance(last.WorldPosition, at) < Room)
                at = last.WorldPosition + Vector3.Up * Room;
            last = Box.Copy(Run.Scenes.Current, at);
            yield return Wait.Seconds(each);
        }
    }
}

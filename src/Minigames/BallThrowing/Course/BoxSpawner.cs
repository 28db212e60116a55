namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Boxes fall out of it in two rhythms.</summary>
public sealed class BoxSpawner : Component
{
    // In game seconds.
    private const double First = 1;
    private const double Quick = 3;
    private const double Slow = 5;

    public required GameObject Box;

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
            Box.Copy(Run.Scenes.Current, Object.WorldPosition);
            yield return Wait.Seconds(each);
        }
    }
}

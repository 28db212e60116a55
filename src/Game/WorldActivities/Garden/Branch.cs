namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A branch of a plant that is pruned. Its frown waits for the plant.</summary>
public sealed class Branch : Frown
{
    private const double LongestDelay = 0.8;

    public required PrunePlant plant;

    /// <summary>Seen from the smile until the whole plant is happy.</summary>
    public GameObject? smile;

    protected override bool IsAwake => plant.IsRunning;
    protected override int SmilesBefore => plant.BranchCount;

    /// <summary>The frown comes, one branch after the other.</summary>
    [Callable]
    public void StartTween() => Start(Begin());

    internal void Rest()
    {
        Hide();
        smile?.Shown = false;
    }

    protected override void OnEnabled() => Hide();

    protected override void Smile()
    {
        Face.Enabled = false;
        smile?.Shown = true;
        Run.Log.Write("frowny deleted");
        plant.BranchCount++;
    }

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(Run.Random.NextDouble() * LongestDelay);
        FrownFaceToggle(true);
    }
}

/*
 * Keeps the labels in step with the purse: it listens to Changed only while enabled, and Refresh
 * rewrites them from the purse's present numbers.
 */
namespace Lumenwise.Game.MinigameKit;

/// <summary>The child's coins. Those that he has just found hang below them.</summary>
public sealed class CoinMeter : Component
{
    private const float PopSize = 1.3f;
    private const double PopTime = 0.3;

    public required Label coins;

    /// <summary>Only there while something is found.</summary>
    public Label? found;

    private int before;

    protected override void OnEnabled()
    {
        Purse.Instance.Changed += Refresh;
        // Catches up on what changed while nobody listened.
        Refresh();
    }

    protected override void OnDisabled()
    {
        if (Run.Newest<Purse>() is { } purse)
            purse.Changed -= Refresh;
    }

    private void Refresh()
    {
        var purse = Purse.Instance;
        coins.text = $"{purse.Coins}";
        if (found is null)
            return;

        found.text = $"+ {purse.Found}";
        found.Object.Shown = purse.Found > 0;
        if (purse.Found > before)
        {
            // Ends a pop still under way, else two tweens would set the scale at once.
            found.Object.StopTweens();
            found.Object.Scale = new Vector3(PopSize);
            found.Object.TweenScale(1, PopTime).Eased(Ease.OutBack);
        }

        // Follows falls too: after 5, 0, 2 the 2 pops again.
        before = purse.Found;
    }
}

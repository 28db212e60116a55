namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>The things in a scroll view are the larger, the nearer they are to its middle.</summary>
public sealed class ZoomOnSnap : Component
{
    private const float Largest = 1.2f;
    private const float Smallest = 0.5f;

    /// <summary>So far from the middle, in view points, they would have no size left.</summary>
    public float range = 100;

    protected override void OnFrame()
    {
        foreach (var item in Object.Get<ScrollView>()!.Content.Children)
        {
            var distance = Math.Abs(Object.WorldPlace.ToInner(item.WorldPlace).Position.X);
            item.Scale = new Vector3(Math.Max((range - distance) * Largest / range, Smallest));
        }
    }
}

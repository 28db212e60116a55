namespace Lumenwise.Game.SpellLearning.Tablets;

/// <summary>A place where the knight thinks something.</summary>
public sealed class StoryDot : Component
{
    public bool active;
    public bool complete;
    public float activeDistance;

    [Callable]
    public void EnableCheatsForActivity() => active = true;
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The knight has something to say when the picture's room is first shown.</summary>
public sealed class MapRoomKnightDialogue : Component
{
    public required ActionList knightIntroDialogue;

    protected override void OnFirstFrame() => knightIntroDialogue.Play();
}

/// <summary>Duru comes in as soon as he is shown.</summary>
public class duruController : Component
{
    public required ActionList duruIntroAnimation;

    protected override void OnEnabled() => duruIntroAnimation.Play();
}

/// <summary>The same in his other place.</summary>
public sealed class duruController_dst : duruController;

/// <summary>The rock moves as soon as it is shown.</summary>
public class rockController : Component
{
    public required ActionList rockIntroAnimation;

    protected override void OnEnabled() => rockIntroAnimation.Play();
}

/// <summary>The same in its other place.</summary>
public sealed class rockController_dst : rockController;

/// <summary>The biggest rock is asleep when he is shown.</summary>
public sealed class Rocko : Component
{
    public required ActionList rockoSleep;

    protected override void OnEnabled() => rockoSleep.Play();
}

using Lumenwise.Adventure.World;

namespace com.driftwing.minigames.pingpongball;

/// <summary>A net, and the lamps beside it.</summary>
public sealed class Goal : Component
{
    public int index;

    /// <summary>Those of both goals. A goal's own are in the other one's place.</summary>
    public List<Animator> goalAnim = [];

    /// <summary>A goal is a feast.</summary>
    public required GameObject feast;

    public void LightUp()
    {
        var light = 1 - index;
        goalAnim[light].Play($"light{light}", anew: true);
        feast.FlyOff(Run.Scenes.Current, Object.WorldPosition);
    }
}

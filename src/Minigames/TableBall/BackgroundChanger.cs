namespace com.driftwing.minigames.pingpongball;

/// <summary>One of several tables, by chance.</summary>
public sealed class BackgroundChanger : Component
{
    public required Picture bgRrd;
    public List<Art> spriteBg = [];

    public void Change() => bgRrd.art = Run.Random.Pick(spriteBg);
}

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Gives a wall that nobody sees a name.</summary>
public sealed class InvisibleWall : Component
{
    public string wallName = "";

    public string WallName => wallName;
}

/// <summary>Marks what the big plant is fed from.</summary>
public sealed class PlantFeeder : Component;

namespace Lumenwise.Platformer.Things;

/// <summary>Builds the level that is called like its scene.</summary>
public sealed class TQLevelMap : Component
{
    // How far the ground goes on beyond the map, where leaves would tell that it ends.
    private const int Rim = 1;

    // Who leaves the map has fallen.
    private const float FallDepth = 2;
    private const float FallWidth = 60;

    // Where there is one floor, the runner is low in the picture: more sky, less earth. Otherwise he sees what lies below.
    private const int OneFloor = 10;
    private const float Sky = 2.5f;

    public required LevelMaps maps;

    /// <summary>Lies below all: nobody falls for ever.</summary>
    public required BoxCollider depth;

    /// <summary>The old plank of all levels.</summary>
    public required GameObject plank;

    private GameObject level = null!;
    private List<(TQWeakBlock Plank, Vector3 Place)> planks = [];

    /// <summary>Whoever tries again finds all planks whole: some pits have no other way across.</summary>
    public void MendPlanks()
    {
        for (var i = 0; i < planks.Count; i++)
        {
            var (old, place) = planks[i];
            if (old.Exists())
            {
                if (!old.IsBroken)
                    continue;

                old.Object.Destroy();
            }

            planks[i] = (plank.Copy(level, place).Get<TQWeakBlock>()!, place);
        }
    }

    protected override void OnCreated()
    {
        var number = maps.levels.FindIndex(known => known.name == Run.Scenes.Current.Name);
        if (number < 0)
            throw new ContentException($"There is no map \"{Run.Scenes.Current.Name}\".");

        var map = maps.levels[number].map;
        var size = new Vector2(map[0].Length, map.Count);
        depth.Object.Position = new Vector3(size.X / 2, -size.Y - FallDepth, 0);
        depth.size = new Vector2(size.X + FallWidth, 1);

        var camera = Run.Newest<FollowCamera>()!;
        camera.Level = new Box(new Vector2(0, -size.Y), new Vector2(size.X, 0));
        camera.ahead = new Vector2(0, map.Count <= OneFloor ? Sky : 0);
        level = maps.Build(number, Object);
        planks = [.. level.FindAll<TQWeakBlock>().Select(old => (old, old.Object.Position))];
        Widen(level.Get<TileMap>()!, map[0].Length, map.Count);
        camera.Jump();
    }

    private static void Widen(TileMap ground, int width, int height)
    {
        for (var x = -Rim; x < width + Rim; x++)
            for (var y = -height - Rim; y < Rim; y++)
                if (x < 0 || x >= width || y < -height || y >= 0)
                    ground[x, y] = ground[Math.Clamp(x, 0, width - 1), Math.Clamp(y, -height, -1)];
    }
}

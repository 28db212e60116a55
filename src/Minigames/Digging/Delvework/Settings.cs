namespace Delvework;

/// <summary>A level: what lies in it, and how it behaves. Its map is a row of blocks.</summary>
public sealed class Settings : TilemapConverter, IChecked
{
    // The four layers of a level: tunnel, earth with its rim, the lamp's light, all that lies in the earth.
    private const int EarthOrder = 4;
    private const int ThingOrder = 6;
    private const string Earth = "earth";

    // The earth grows darker with each row below the uppermost one, over which the turf lies.
    private const int Uppermost = 2;
    private static readonly Color deepest = new(178, 170, 206);

    /// <summary>What is left where something was dug out.</summary>
    public Tile? background;

    /// <summary>From left to right; each has a map.</summary>
    public List<GameObject> blocks = [];

    public ExplosivesSettings explosivesSettings = new();

    /// <summary>How fast a stone falls, in cells a second.</summary>
    public float gravity = 1;

    public List<GravitySensitive> gravitySensitive = [];

    /// <summary>A stone comes down.</summary>
    public AudioProperties landing = new();

    /// <summary>The digger doesn't survive these.</summary>
    public List<Art> lethalOnImpact = [];

    public Mole? mole;

    /// <summary>The digger can't enter these.</summary>
    public List<Art> obstacles = [];

    public List<PickupSettings> pickupSettings = [];
    public Player? player;

    /// <summary>Shown with whatever falls, for as long as it does.</summary>
    public GameObject? rush;

    /// <summary>The cart rolls by itself. Otherwise the digger goes in all four directions, and the level has no end.</summary>
    public bool scrollEnabled = true;

    /// <summary>How fast the cart rolls, in cells a second.</summary>
    public float speed = 4;

    /// <summary>The first column.</summary>
    public int Begin => tilemap?.Area.Left ?? 0;

    /// <summary>Where the last column ends.</summary>
    public int End => tilemap?.Area.Right ?? 0;

    public static bool IsEarth(string name) => name.StartsWith(Earth, StringComparison.Ordinal);

    public static bool IsType(string name, List<Art> sprites)
    {
        foreach (var sprite in sprites)
            if (sprite.Group == name)
                return true;

        return false;
    }

    public bool IsGravitySensitive(string name) => Find(name) is not null;

    /// <summary>Nothing ever moves it.</summary>
    public bool IsSolid(string name) => IsType(name, obstacles) && !IsGravitySensitive(name);

    /// <summary>How it looks from when it falls.</summary>
    public Art GetReplacement(Art sprite) => Find(sprite.Group!) is { } kind ? InVersion(kind.replacement) : sprite;

    public int GetPoints(string name) => FindPickup(name)?.points ?? 0;

    /// <summary>None for what is only earth.</summary>
    public PickupSettings? FindPickup(string name)
    {
        foreach (var pickup in pickupSettings)
            if (pickup.identifier.Group == name)
                return pickup;

        return null;
    }

    public override TileBehaviour GetComponent(GameObject obj)
    {
        if (obj.Get<Picture>() is { } picture)
        {
            var isEarth = IsEarth(obj.Name);
            picture.order = isEarth ? EarthOrder : ThingOrder;
            picture.isFlipped = isEarth && Run.Stage.Chance.Next(2) == 0;
            if (isEarth && tilemap?.Area is { Height: > 0 } area)
                picture.colour = Color.Lerp(deepest, Color.White, (obj.Position.Y - area.Top + Uppermost) / area.Height);
        }

        return IsGravitySensitive(obj.Name)
            ? obj.Add(new FallingTile { settings = this, gravity = gravity })
            : obj.Add(new DelveworkTile { settings = this });
    }

    /// <summary>The same picture as the player's version of the game has it.</summary>
    public Art InVersion(Art art)
    {
        var name = $"{art.File.Name.TrimEnd('1', '2', '3', '4', '5')}{(int)MinigamesManager.MinigameVersion + 1}#{art.Group}";
        return Run.Content.Find<Art>(name) ?? art;
    }

    IEnumerable<string> IChecked.FindMistakes() =>
        from block in blocks
        where !block.Branch().Exists(member => member.Get<TileMap>() is not null)
        select $"the block {block.Name} has no map";

    protected override void OnConvert()
    {
        if (tilemap is null)
            return;

        Rectangle? place = null;
        foreach (var block in blocks)
        {
            var map = block.Branch().Select(member => member.Get<TileMap>()).First(found => found is not null)!;
            var area = map.Area;
            var at = place is { } before ? new Point(before.X - area.X, before.Y) : area.Location;
            map.Copy(area, tilemap, at);
            block.Get<GoldWord>()?.Place(Object, at.X);
            place = new Rectangle(at.X + area.Right, at.Y, area.Width, area.Height);
        }

        Dress();
        base.OnConvert();
    }

    /// <summary>The map stays: it is what lies behind everything. <see cref="Cave"/> paints of it what can be seen.</summary>
    protected override void OnFinished()
    {
        var area = tilemap!.Area;
        tilemap.Enabled = false;
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
                tilemap[x, y] = background;
    }

    private void Dress()
    {
        HashSet<Tile> kinds = background is null ? [] : [background];
        for (var y = tilemap!.Area.Top; y < tilemap.Area.Bottom; y++)
            for (var x = tilemap.Area.Left; x < tilemap.Area.Right; x++)
                if (tilemap[x, y] is { } tile)
                    kinds.Add(tile);
        foreach (var kind in kinds)
        {
            kind.art = kind.art is null ? null : InVersion(kind.art);
            kind.others = [.. kind.others.Select(InVersion)];
        }
    }

    private GravitySensitive? Find(string name)
    {
        foreach (var kind in gravitySensitive)
            if (kind.identifier.Group == name || kind.replacement.Group == name)
                return kind;

        return null;
    }
}

/// <summary>What bursts, and how.</summary>
public sealed class ExplosivesSettings
{
    /// <summary>An <see cref="Corvane.Kindling.ParticleSystem.EmitterGroup"/>.</summary>
    public string explosion = "Explosion Red";

    public List<Art> identifiers = [];
    public AudioProperties sound = new();
}

/// <summary>What falls when nothing holds it.</summary>
public sealed class GravitySensitive
{
    public string description = "";
    public required Art identifier;

    /// <summary>What it is from its first fall on.</summary>
    public required Art replacement;
}

/// <summary>What is worth something.</summary>
public sealed class PickupSettings
{
    public string description = "";
    public required Art identifier;
    public int points;
    public AudioProperties sound = new();
}

namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>The board of a level. Each swipe slides all of it; with a single cube left it is won.</summary>
public sealed class Merging : Component
{
    private const double StepsASecond = 56; // of a quarter of a cell each

    private const float Nearness = 1.4f;

    // In game seconds.
    private const double BurstAfter = 0.25;
    private const double WonAfter = 0.5;

    /// <summary>It is built from the one that bears the scene's name.</summary>
    public required LevelMaps maps;

    /// <summary>The look of a 1, of a 2 and so on.</summary>
    public List<Art> NumberColor = [];

    /// <summary>For a board with walls all around: it comes nearer, and needs none of them.</summary>
    public required GameObject nearFloor;

    private readonly List<Sliding> things = [];
    private double due;
    private Point? next;
    private List<string> rows = [];
    private Slide slide = null!;

    public static Merging Instance => Run.Current.Newest<Merging>()!;

    /// <summary>With a number.</summary>
    public int CubesCount { get; private set; }

    public bool IsSliding { get; private set; }

    public bool IsWon => CubesCount < 2;

    /// <summary>All stand again.</summary>
    public Action? Settled { get; set; }

    /// <summary>A cube has grown.</summary>
    public Action? Merged { get; set; }

    /// <summary>The cubes, as they stand now.</summary>
    public IEnumerable<Movement> Cubes => things.OfType<Movement>();

    /// <summary>One that comes while everything still slides is done afterwards.</summary>
    /// <param name="way">One cell, y down.</param>
    public void Swipe(Point way)
    {
        if (IsWon)
            return;
        if (IsSliding)
        {
            next = way;
            return;
        }

        var cubes = CubesCount;
        if (!slide.Begin(way) && cubes == CubesCount)
            WobbleAll();
        (IsSliding, due) = (true, 0);
        AudioManagerCube.instance.Play("Swipe");
    }

    /// <summary>The cubes feel a finger that tells them no way.</summary>
    internal void Wobble()
    {
        if (IsSliding || IsWon)
            return;

        WobbleAll();
        AudioManagerCube.instance.Play("Wobble");
    }

    /// <summary>Two have become one.</summary>
    public void CubesCountreduces()
    {
        CubesCount--;
        Merged?.Invoke();
        if (CubesCount == 1)
            Start(Win());
    }

    /// <summary>What is nearer hides what is behind it, and in a row the right one covers the shadow of the left.</summary>
    internal static Vector3 Layer(Vector2 at) => new(at, at.Y - at.X * 0.01f);

    internal WayFinder LookAhead() => new(slide, IsWall);

    protected override void OnCreated()
    {
        var level = maps.levels.FindIndex(map => map.name == Run.Scenes.Current.Name);
        rows = maps.levels[Math.Max(level, 0)].map;
        slide = new Slide(IsWall) { Joined = Join };
        var board = maps.Build(Math.Max(level, 0), Object);
        if (rows.All(static row => row[0] == '#' && row[^1] == '#') && rows[0].Trim('#') == "" && rows[^1].Trim('#') == "")
            ComeNearer(board);
        foreach (var thing in board.Children)
            thing.Position = Layer(thing.Position.Flat);
        things.AddRange(board.FindAll<Sliding>());
        slide.Pieces.AddRange(things.Select(thing => thing.Piece));
        CubesCount = Cubes.Count();
        foreach (var thing in things)
            thing.Show(1);
    }

    protected override void OnFrame()
    {
        if (!IsSliding)
            return;

        for (due += Run.Clock.FrameTime * StepsASecond; due >= 1 && IsSliding; due--)
            IsSliding = slide.Step();
        foreach (var thing in things)
            thing.Show(IsSliding ? (float)due : 1);
        if (IsSliding)
            return;

        Settled?.Invoke();
        if (next is { } way)
        {
            next = null;
            Swipe(way);
        }
    }

    private bool IsWall(int x, int y) => rows[y][x] == '#';

    // The middle of the table is that of the world.
    private void ComeNearer(GameObject board)
    {
        nearFloor.Shown = true;
        Object.Position *= Nearness;
        Object.Scale *= Nearness;
        foreach (var thing in board.Children)
            thing.Shown = thing.Position is { X: > 1 and < Slide.Size - 1, Y: < -1 and > 1 - Slide.Size };
    }

    private void WobbleAll()
    {
        foreach (var cube in Cubes)
            cube.Wobble();
    }

    private void Join(Piece mover, Piece other)
    {
        var (one, grown) = (Cubes.First(cube => cube.Piece == mover), Cubes.First(cube => cube.Piece == other));
        things.Remove(one);
        one.JoinWith(grown);
    }

    private IEnumerator<Wait> Win()
    {
        yield return Wait.Seconds(BurstAfter);
        Particaleffect.instance.playpop(Cubes.First().Object.WorldPosition);
        yield return Wait.Seconds(WonAfter);
        yield return Wait.Until(() => !Run.Clock.IsHeld); // a pause that was asked for just now comes first
        UI.instance.ShowWon();
    }
}

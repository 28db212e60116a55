using System.Collections.Immutable;
using System.Text;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Builds the course ahead of the ball, from blocks that chance chooses. The further it rolls, the harder they are.</summary>
public sealed class GameController : Component
{
    /// <summary>So many columns ahead of the ball everything stands in its place.</summary>
    private const int Ahead = 10;

    private const int BlocksBetweenGiants = 5;

    /// <summary>The lowest row that is placed. The road is below it.</summary>
    private const int Road = 2;

    // How the metres tell that the run is over.
    private const float ResultSize = 1.3f;
    private const double ResultTime = 0.3;

    private static readonly PerVisit<int> metres = new();
    private static readonly PerVisit<int> painted = new();

    /// <summary>By how hard they are.</summary>
    private static readonly ImmutableArray<ImmutableArray<int>> listBlock =
    [
        [11],
        [21, 22, 23],
        [31, 32, 33, 34],
        [41, 42, 43, 44, 45, 46, 47],
        [41, 42, 43, 44, 45, 46, 47, 51, 52, 53, 54, 55, 56, 57],
        [51, 52, 53, 54, 55, 56, 57],
        [51, 52, 53, 54, 55, 56, 57, 61, 62, 63, 64, 65, 66, 67],
    ];

    /// <summary>From how many columns on each of them comes, the hardest first.</summary>
    private static readonly ImmutableArray<int> columnsBefore = [200, 130, 80, 60, 30, 10];

    private static readonly PerRun<Dictionary<string, IReadOnlyList<IReadOnlyList<Unit>>>> listBlockResources = new(static () => []);

    public required MultipleObjectPooler objectPooler;

    /// <summary>Holds all that stands on the course.</summary>
    public required GameObject _levelContainer;

    public required Label scoreLabel;
    public required Label coinLabel;

    /// <summary>Shows how to jump, where the ball waits for it.</summary>
    public required TutorialPanel jumpTutorial;

    /// <summary>With a tap on it a run begins.</summary>
    public required GameObject UI_PanelTut;

    /// <summary>The road begins anew with each run.</summary>
    public required GroundSpawner ground;

    /// <summary>A run goes on.</summary>
    public bool gameStarted;

    /// <summary>The player has tapped: the ball may roll.</summary>
    public bool canControl = true;

    /// <summary>Of the metres when nobody has come further.</summary>
    public Color bestColour;

    private bool addedHoldJump;
    private Color usualColour;
    private int oldX;

    /// <summary>Whole metres of this run; a half counts to the even side.</summary>
    public static ref int currentPosX => ref metres.Value;

    /// <summary>So many columns of the course were placed.</summary>
    public static ref int columnPainted => ref painted.Value;

    public static int Metres => (int)MathF.Round(BaseCharacterController.distanceTraveled);

    public BaseCharacterController? Character { get; set; }

    public void Reset(bool showTut)
    {
        Run.Log.Write("game contrller resset");
        UI_PanelTut.Shown = showTut;
        gameStarted = canControl = false;
        HideJumpTutorial();
        foreach (var thing in _levelContainer.Children)
            thing.Shown = false;
        currentPosX = columnPainted = oldX = 0;
        InitMap();
        ground.GameStart();
        InitUI();
        (scoreLabel.text, scoreLabel.colour) = ("0 m", usualColour);
    }

    [Callable]
    public void OnQuitTut()
    {
        canControl = true;
        UI_PanelTut.Shown = false;
    }

    public void InitMap()
    {
        Block.Clear();
        LoadBlock(0);
    }

    /// <summary>How hard the next block is.</summary>
    public int ReturnBlock()
    {
        for (var i = 0; i < columnsBefore.Length; i++)
            if (Block.map.Count > columnsBefore[i])
                return listBlock.Length - 1 - i;

        return 0;
    }

    /// <summary>Puts a block behind the others, and tells how many columns it has.</summary>
    public int LoadBlock(int group)
    {
        var block = ReadBlock($"{listBlock[group][Run.Random.Next(listBlock[group].Length)]}");
        if (!addedHoldJump && !DataManager.isKey("HoldJump"))
        {
            block = ReadBlock("HoldJump");
            addedHoldJump = true;
        }

        Block.AddUnits(block);
        return block.Count;
    }

    /// <summary>A block in which the ball is a giant.</summary>
    public int LoadTransformBlock(int group)
    {
        Block.AddUnits([[new("Ground7"), new("Ground3"), new("GiantTransformer")]]);
        var wide = LoadBlock(group);
        Block.AddUnits([[new("Ground7"), new("Ground3"), new("NormalTransformer")]]);
        return wide + 2;
    }

    public void paint(Unit u, int x, int y)
    {
        if (u.id is not ("" or TagConstans.COIN) && objectPooler.GetPooledObjectOfType(u.id) is { } thing)
            Place(thing, new Vector3(x, y, 0));
    }

    /// <param name="position">In the world: there it sparkles.</param>
    public void PlusCoin(Vector3 position)
    {
        coinLabel.text = $"{DataManager.PlusCoin()}";
        ShowAt("CoinPickup", position);
    }

    /// <summary>Takes an effect from the pool, and puts it there in the world.</summary>
    /// <param name="colour">Of its pieces; none if they have their own.</param>
    public void ShowAt(string kind, Vector3 position, Color? colour = null)
    {
        if (objectPooler.GetPooledObjectOfType(kind) is not { } effect)
            return;

        if (colour is { } one)
            effect.Get<Particles>()!.colours = [one];
        Place(effect, position - _levelContainer.WorldPosition);
    }

    /// <summary>The run is over: that is how far it went.</summary>
    public void ShowResult(bool isBest)
    {
        if (isBest)
            scoreLabel.colour = bestColour;
        scoreLabel.Object.TweenScale(ResultSize, ResultTime).Yoyo(2);
    }

    public void ShowJumpTutorial(string guide) => jumpTutorial.SetGuide(guide);

    public void ShowHoldJumpTutorial(string guide) => jumpTutorial.SetGuide(guide, isHeld: true);

    public void HideJumpTutorial() => jumpTutorial.Object.Shown = false;

    public void HideHoldJumpTutorial() => HideJumpTutorial();

    public void InitUI() => coinLabel.text = $"{DataManager.GetCoin()}";

    public void UpdateCoin() => InitUI();

    protected override void OnCreated()
    {
        usualColour = scoreLabel.colour;
        foreach (var id in listBlock.SelectMany(static group => group).Distinct())
            ReadBlock($"{id}");
    }

    protected override void OnFirstFrame()
    {
        var ball = DataManager.GetCurrentBall();
        if (!ResoucesManager.ballDic.Contains(ball))
            ball = ResoucesManager.ballDic[0]; // another game on this device had others
        BaseCharacterController.Instance.SetSprite(ResoucesManager.spriteDict[$"{ball}_1"], ResoucesManager.spriteDict[$"{ball}_2"]);
    }

    protected override void OnFrame()
    {
        if (!gameStarted)
            return;

        if (Block.map.Count < columnPainted + Ahead)
        {
            for (var i = 0; i < BlocksBetweenGiants; i++)
                LoadBlock(ReturnBlock());
            LoadTransformBlock(ReturnBlock());
        }

        currentPosX = Metres;
        while (columnPainted < currentPosX + Ahead) // on a slow computer the ball rolls past several in one frame
            PaintColumn();
        if (oldX == currentPosX)
            return;

        oldX = currentPosX;
        scoreLabel.text = $"{currentPosX} m";
    }

    private void PaintColumn()
    {
        var column = Block.getColumn(columnPainted + 1);
        for (var y = Road; y < column.Count; y++)
            paint(column[y], columnPainted, y);
        columnPainted++;
    }

    private void Place(GameObject thing, Vector3 at)
    {
        if (thing.Parent != _levelContainer)
            thing.MoveTo(_levelContainer);
        thing.Position = at;
        thing.Shown = true;
    }

    private IReadOnlyList<IReadOnlyList<Unit>> ReadBlock(string id)
    {
        if (!listBlockResources.Value.TryGetValue(id, out var known))
            listBlockResources.Value.Add(id, known = Block.Read(Encoding.UTF8.GetString(
                Run.Content.Read($"Skipstone/Blocks/{id}.txt") ?? throw new ContentException($"There is no block \"{id}\"."))));
        return known;
    }
}

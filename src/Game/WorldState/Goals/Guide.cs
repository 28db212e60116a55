namespace Lumenwise.Game.WorldState.Goals;

/// <summary>
/// Leads a child who can't read: whatever takes the story on from here stands in honey light. That is what the goal is about, a friend who knows more,
/// or the next door on the way to the goal's place. It also calls when nothing was touched for a while.
/// </summary>
public sealed class Guide : Component
{
    // In game seconds: from one look at the story to the next, since the last touch until something calls, and from call to call.
    // Each further pause is as long as all that it has waited: nobody is called for ever.
    private const double LookTime = 0.25;
    private const double Patience = 3;
    private const double TimeBetweenCalls = 4;

    // Whoever looked closer with two fingers, and has touched nothing since, sees all of the place again: what leads on may be above his view.
    private const double TimeToLookCloser = 8;

    private const int FarthestWalk = 4; // doors

    // In view points: so much of a thing's middle must be inside the picture.
    private const float Inside = 50;

    /// <summary>Put where something leads on.</summary>
    public required GameObject light;

    private readonly List<GoalLight> lights = [];
    private readonly List<GameObject> things = [];
    private double lastCall;
    private double waitsSince; // for the child
    private double nextLook;
    private List<GoalSign> goalSigns = []; // hidden ones, too
    private WayMap? map;
    private List<Way> ways = [];
    private (string From, string To, int Goal, List<string> Places) way = ("", "", 0, []);

    /// <summary>What is to be tapped now. It stands in the light, in view or not.</summary>
    public IReadOnlyList<GameObject> Things => things;

    /// <summary>What is to be taken out of the open cupboard.</summary>
    public int WantedItem { get; private set; } = RuntimeInventory.None;

    /// <summary>Too many places lie between here and the goal's for a small child to find it fun.</summary>
    public bool IsFar => way.Places.Count > FarthestWalk && (way.From, way.Goal) == (Run.Scenes.Current.Name, Run.Story.CurrentGoal);

    /// <summary>What the goal asks for here was done; a friend knows how it goes on.</summary>
    public bool IsGoalDone
    {
        get
        {
            var own = goalSigns.Where(sign => sign.Exists() && sign.goal == Run.Story.CurrentGoal).ToList();
            return own.Count > 0 && own.TrueForAll(sign => sign.IsDone);
        }
    }

    /// <summary>The stone that ends the goal is here, and somebody has still to wake it.</summary>
    public bool IsStoneAsleep => goalSigns.Exists(stone => stone.comesAfter && stone.goal == Run.Story.CurrentGoal && stone.Exists()
        && stone.Object.Get<Hotspot>() is { Enabled: false } && stone.Object.Get<SleepingStone>() is not { IsWaiting: true }); // it can't be touched either while it opens its eyes

    private List<GuideSign> Signs => Run.Scenes.Current.FindAll<GuideSign>(); // also on what was dropped since he came

    /// <summary>Else the edge of the picture leads there, and no arrow hops half outside.</summary>
    public static bool IsInView(GameObject thing, Camera camera) =>
        camera.ToView(thing.WorldPosition.Flat).X is var x && x > Inside && x < camera.Size.X - Inside;

    /// <summary>Whatever leads on moves and sounds.</summary>
    [Callable]
    public void Call()
    {
        lastCall = Run.Clock.GameTime;
        var signs = Signs;
        foreach (var thing in things)
            if (signs.Find(sign => sign.Thing == thing) is { } sign)
                sign.Call();
            else if (thing.Get<Lively>() is { } lively)
                lively.Play(lively.state, lively.sound);
    }

    protected override void OnEnabled() => Run.Scenes.Loaded += LookAround;
    protected override void OnDisabled() => Run.Scenes.Loaded -= LookAround;

    protected override void OnFrame()
    {
        var now = Run.Clock.GameTime;
        if (now >= nextLook)
        {
            nextLook = now + LookTime;
            FindThings();
            Light();
        }

        var lastTouch = PlayerInput.Instance.CurrentInactiveTimer;
        waitsSince = things.Count > 0 ? Math.Max(waitsSince, lastTouch) : now;
        if (things.Count > 0 && now >= lastCall + Math.Max(TimeBetweenCalls, lastCall - waitsSince) && now >= lastTouch + Patience)
            Call();
        if (things.Count > 0 && now >= lastTouch + TimeToLookCloser && Run.Newest<DefaultCamera>() is { resetButtonEnabled: true } camera)
            camera.ResetToDefault();
    }

    private void LookAround()
    {
        var branch = Run.Scenes.Current.Branch();
        goalSigns = [.. branch.SelectMany(thing => thing.Components.OfType<GoalSign>())];
        ways = [.. branch.SelectMany(thing => thing.Components.OfType<Way>())];
        things.Clear();
        lights.Clear(); // they went with the scene
    }

    private void FindThings()
    {
        things.Clear();
        WantedItem = RuntimeInventory.None;
        if (ActionRunner.Instance.IsBlocked || Run.Scenes.Current.Get<SceneSettings>() is null)
            return;

        AddSigns(givingWay: false);
        if (things.Count > 0 || WantedItem != RuntimeInventory.None)
            return;

        var (here, place) = (Run.Scenes.Current.Name, AnnouncementManager.Goals.ElementAtOrDefault(Run.Story.CurrentGoal)?.sceneName ?? "");
        if (place == here || place.Length == 0)
            AddSigns(givingWay: true);
        else if (AnnouncementManager.GoalAvailable || Run.Story.CurrentGoal < AnnouncementManager.Goals.Count - 1) // somebody there may know the next one; after the last every way is as good as any other
            AddDoor(here, place);
    }

    private void AddSigns(bool givingWay)
    {
        foreach (var sign in Signs)
        {
            if (sign.GivesWay != givingWay || !sign.Thing.IsActive || !sign.IsLit)
                continue;

            if (Run.Story.IsContainerOpen && sign is GoalSign { gives: not RuntimeInventory.None } source)
                WantedItem = source.gives;
            else
                things.Add(sign.Thing);
        }
    }

    private void AddDoor(string here, string place)
    {
        var goal = Run.Story.CurrentGoal;
        if ((way.From, way.To, way.Goal) != (here, place, goal))
            way = (here, place, goal, (map ??= new WayMap(Run.Content)).FindWay(here, place, goal));
        foreach (var door in ways)
            if (way.Places is [var next, ..] && door.leadsTo == next && door.Exists() && door.Object.IsActive && door.Object.Get<Hotspot>() is { Enabled: true })
            {
                things.Add(door.Object);
                return;
            }
    }

    private void Light()
    {
        for (var i = lights.Count - 1; i >= 0; i--)
            if (lights[i].Thing is not { } thing || !things.Contains(thing))
            {
                lights[i].Object.Destroy();
                lights.RemoveAt(i);
            }

        foreach (var thing in things)
            if (!lights.Exists(lit => lit.Thing == thing))
            {
                var made = light.Copy(Run.Scenes.Current).Get<GoalLight>()!;
                made.ShowAt(thing);
                lights.Add(made);
            }
    }
}

using Lumenwise.Adventure.Screens;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>Shows a child who can't read where the goal is: the thing breathes honey light, and it calls when nothing was touched for a while.</summary>
public sealed class GoalSign : Component
{
    /// <summary>Game seconds since the last touch until it calls.</summary>
    private const double Patience = 3;

    /// <summary>Game seconds from one look at the goal to the next.</summary>
    private const double LookTime = 0.25;

    private const double Breath = 1.8; // seconds
    private const float Brightest = 0.35f;

    // The light is so much larger than the thing.
    private const float Spread = 1.7f;

    private static readonly Color honey = Colours.Of(0xffd873ff);

    public required int goal;

    /// <summary>What has to be done. From then on there is no sign, or only then if it comes after it.</summary>
    public ActivityNames? activityName;

    public int count = 1;
    public bool comesAfter;

    /// <summary>The goal's activity is done in this other place.</summary>
    [PlaceName] public string sceneName = "";

    /// <summary>How it calls.</summary>
    public Clip? sound;

    public string state = "hop";

    /// <summary>Game seconds from one call to the next.</summary>
    public double every = 4;

    private readonly List<Glow> glows = [];
    private Picture? halo;
    private double lastCall;
    private double nextLook;

    /// <summary>This is what the goal is about now, and it can be tapped.</summary>
    public bool IsLit => AnnouncementManager.GoalAvailable
        && Object.Get<Hotspot>() is not { Enabled: false }
        && Run.Story.CurrentGoal == goal
        && (activityName is not { } activity || ActivityManager.CountOf(activity, sceneName) >= count == comesAfter);

    protected override void OnFrame()
    {
        var now = Run.Clock.GameTime;
        if (now >= nextLook)
        {
            nextLook = now + LookTime;
            var isLit = IsLit && !ActionRunner.Instance.IsBlocked;
            if (isLit != glows.Count > 0)
                Switch(isLit);
        }

        if (glows.Count == 0)
            return;

        var breath = (float)(0.5 - 0.5 * Math.Cos(now / Breath * Math.Tau));
        foreach (var glow in glows)
            glow.colour = honey.Fade(Brightest * breath);
        halo!.colour = honey.Fade(0.45f + 0.55f * breath);
        if (now < lastCall + every || now < PlayerInput.Instance.CurrentInactiveTimer + Patience)
            return;

        lastCall = now;
        Object.Get<Lively>()?.Play(state, sound);
    }

    protected override void OnDisabled() => Switch(false);

    private void Switch(bool isOn)
    {
        glows.ForEach(glow => glow.Remove());
        glows.Clear();
        if (halo.Exists())
            halo.Object.Destroy();
        halo = null;
        if (!isOn)
            return;

        var pictures = Object.FindAll<Picture>();
        glows.AddRange(pictures.Select(picture => picture.Object.Add(new Glow { picture = picture, order = picture.order })));
        var seen = pictures.Where(picture => picture.Object.IsActive).ToList();
        var box = seen.Select(picture => picture.WorldBounds).Aggregate((whole, one) => whole.With(one));
        halo = Run.Content.Template("goal-light")!.Copy(Run.Scenes.Current, new Vector3(box.Middle, 1)).Get<Picture>()!; // farther away than the thing
        halo.order = seen.Min(picture => picture.order);
        halo.Object.Scale = new Vector3(box.Size / halo.Bounds.Size * Spread, 1);
    }
}

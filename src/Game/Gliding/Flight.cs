using Lumenwise.Game.Media;

namespace Lumenwise.Game.Gliding;

/// <summary>The air goes by until the last island is there. Friends on the way greet the glider when it comes near.</summary>
public sealed class Flight : Component
{
    private const float SlowingWay = 5; // units before the end
    private const float LeastShare = 0.1f; // of its speed, or it would never arrive
    private const float Steered = 0.8f; // units from where it began: the child knows how

    /// <summary>In units, and units a second.</summary>
    public required float way;
    public float speed = 2.5f;

    public required GameObject glider;

    /// <summary>He is as glad as they are.</summary>
    public required Lively pilot;

    /// <summary>Each of them answers once.</summary>
    public List<Lively> friends = [];

    /// <summary>Units between the glider and a friend who greets it.</summary>
    public float reach = 2.8f;

    /// <summary>Each greeting sounds higher.</summary>
    public Clip? greeting;

    /// <summary>Played when the last island is there.</summary>
    public required ActionList landing;

    /// <summary>Shows how to steer until the child does, or likes to look on: it pulls the stick, or taps an arrow where there is none.</summary>
    public required HelpingHand hand;
    public required GameObject knob;
    public required GameObject knobGoal;
    public required GameObject arrow;

    private readonly List<(Passing Thing, Vector3 From)> passing = [];
    private readonly HashSet<Lively> greeted = [];
    private Vector3 start;
    private bool isSteered;

    /// <summary>Units flown so far.</summary>
    public float Gone { get; private set; }

    protected override void OnFirstFrame()
    {
        foreach (var thing in Object.FindAll<Passing>())
            passing.Add((thing, thing.Object.Position));
        start = glider.WorldPosition;
        hand.Watch(() => isSteered || Gone > way / 2 ? null : knob.IsActive ? (knob, knobGoal) : (arrow, null), atOnce: true);
    }

    protected override void OnFrame()
    {
        if (Gone >= way)
            return;

        var share = Math.Clamp(MathF.Sqrt((way - Gone) / SlowingWay), LeastShare, 1);
        Gone = Math.Min(way, Gone + speed * share * (float)Run.Clock.FrameTime);
        foreach (var (thing, from) in passing)
            thing.Object.Position = from - new Vector3(Gone * thing.speed, 0, 0);
        isSteered |= Vector3.Distance(glider.WorldPosition, start) > Steered;
        foreach (var friend in friends)
            if (Vector3.Distance(friend.Object.WorldPosition, glider.WorldPosition) < reach && greeted.Add(friend))
                Greet(friend);
        if (Gone < way)
            return;

        hand.Rest();
        landing.Play();
    }

    private void Greet(Lively friend)
    {
        friend.Answer();
        pilot.Play(pilot.state);
        Run.Sound.Play(greeting, streak: greeted.Count - 1);
    }
}

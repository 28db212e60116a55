using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Something that is swiped awake: a clock, or a thing that hums. The first tap wakes its marks, then each swipe lights one.</summary>
public sealed class AlarmClock : Component
{
    private const double ArrowTime = 0.75;
    private const double WakeDelay = 1; // game seconds
    private const float Steepest = 0.5f; // how far aside a swipe may go, as a share of its length

    public int numberOfSwipes = 1;

    /// <summary>Otherwise up.</summary>
    public bool swipeDown;

    /// <summary>A thing in the knight's hand, not a clock beside his bed.</summary>
    public bool isShockerSwordOrAxe;

    public bool isHallWayOfKnowledgeExit;

    /// <summary>Each swipe plays its own list.</summary>
    public bool interactionAfterSwipe;
    public List<ActionList> interactions = [];

    /// <summary>Played when all swipes are done.</summary>
    public ActionList? wakePlayerUp;

    /// <summary>Played after each swipe of a thing that hums.</summary>
    public ActionList? zipZapDialogue;

    /// <summary>Played when the player turns to something else.</summary>
    public ActionList? enablePlayerMovement;

    public Clip? swipeUpSFX;

    /// <summary>Whoever waits so many game seconds is asleep again.</summary>
    public double inactiveTime = 12;

    /// <summary>One mark for each swipe.</summary>
    public List<Picture> buttonObjects = [];

    /// <summary>The colour of a swipe that is done.</summary>
    public Color newColor = Color.White;

    public GameObject? arrowGameObject;

    // Where the arrow starts and ends, within the object.
    public float arrowDefaultYPosition;
    public float arrowTweenedYPosition;
    public float downArrowDefaultYPosition;
    public float downArrowTweenedYPosition;

    public Picture? childSpriteRenderer;
    public Picture? shockerSwordOrAxeSprite;

    private int buttonSwipe;
    private bool canCheckForInactivity;
    private bool canSwipe;
    private bool clicked;
    private double currentTimer;
    private Vector2 firstPressPos;
    private bool inputInsideHotspot;
    private bool swiped;

    private bool IsHumming => isShockerSwordOrAxe && !isHallWayOfKnowledgeExit;

    [Callable]
    public void AlarmClockClicked()
    {
        if (canSwipe)
        {
            (clicked, firstPressPos) = (true, Run.Input.Pointer);
            ShowArrow();
            return;
        }

        canSwipe = canCheckForInactivity = true;
        currentTimer = Run.Clock.GameTime;
        if (!isShockerSwordOrAxe && !isHallWayOfKnowledgeExit && swipeUpSFX is not null)
            Run.Sound.Play(swipeUpSFX);
        buttonObjects.ForEach(mark => mark.Object.Shown = true);
        if (!IsHumming)
            return;

        Tell("Initialized");
        inputInsideHotspot = true;
        shockerSwordOrAxeSprite?.Object.Shown = true;
        (clicked, firstPressPos) = (Run.Input.IsHeld, Run.Input.Pointer); // the first touch may be a swipe already
        ShowArrow();
    }

    [Callable]
    public void EnableAlarmClock()
    {
        childSpriteRenderer?.Object.Shown = true;
        Object.Get<Hotspot>()!.Enabled = true;
    }

    [Callable]
    public void EnableCheatsForActivity() => Object.Get<Hotspot>()!.Enabled = true;

    protected override void OnCreated()
    {
        if (!isShockerSwordOrAxe)
            Object.Get<Hotspot>()!.Enabled = false;
        HideArrow();
        ResetMarks();
    }

    protected override void OnFrame()
    {
        if (canSwipe && !swiped && clicked && Run.Input.IsReleased)
            EndSwipe(Run.Input.Pointer);
        if (!isShockerSwordOrAxe && canCheckForInactivity && Run.Clock.GameTime > currentTimer + inactiveTime)
            FallAsleep();
        else if (inputInsideHotspot && Run.Input.IsPressed && Run.Pointing.HolderOf(Run.Input.Leader!.Finger) is { } other && other != Object)
            Abandon();
    }

    private void EndSwipe(Vector2 end)
    {
        clicked = false;
        HideArrow();
        var way = end - firstPressPos;
        var swipe = way == Vector2.Zero ? way : Vector2.Normalize(way);
        if (MathF.Abs(swipe.X) < Steepest && (swipeDown ? swipe.Y > 0 : swipe.Y < 0)) // on the screen y goes down
            CountSwipe();
        if (buttonSwipe < numberOfSwipes)
            return;

        Object.Get<Hotspot>()!.Enabled = false;
        swiped = true;
        inputInsideHotspot = canCheckForInactivity = false;
        Start(Wake());
    }

    private void CountSwipe()
    {
        buttonObjects.ElementAtOrDefault(buttonSwipe)?.colour = newColor;
        if (interactionAfterSwipe)
            interactions.ElementAtOrDefault(buttonSwipe)?.Play();
        if (!isHallWayOfKnowledgeExit && swipeUpSFX is not null)
            Run.Sound.Play(swipeUpSFX, streak: buttonSwipe);
        currentTimer = Run.Clock.GameTime;
        if (IsHumming)
            zipZapDialogue?.Play();
        else if (buttonSwipe == 0 && !isShockerSwordOrAxe)
            Tell("Initialized");
        buttonSwipe++;
    }

    private IEnumerator<Wait> Wake()
    {
        yield return Wait.Seconds(WakeDelay);
        wakePlayerUp?.Play();
        ResetMarks();
        if (shockerSwordOrAxeSprite is null)
            yield break;

        shockerSwordOrAxeSprite.Object.Shown = false;
        Tell("ShockReceived");
    }

    private void FallAsleep()
    {
        canCheckForInactivity = false;
        Run.Story.IsAsleep = true;
        PlayerInput.Instance.PutToSleep();
        HideArrow();
        ResetMarks();
    }

    private void Abandon()
    {
        inputInsideHotspot = false;
        shockerSwordOrAxeSprite?.Object.Shown = false;
        HideArrow();
        enablePlayerMovement?.Play();
        ResetMarks();
    }

    private void ResetMarks()
    {
        foreach (var mark in buttonObjects)
            (mark.Object.Shown, mark.colour) = (false, Color.White);
        clicked = canSwipe = swiped = false;
        buttonSwipe = 0;
    }

    private void ShowArrow()
    {
        if (arrowGameObject is null)
            return;

        var (start, end) = swipeDown ? (downArrowDefaultYPosition, downArrowTweenedYPosition) : (arrowDefaultYPosition, arrowTweenedYPosition);
        arrowGameObject.StopTweens();
        arrowGameObject.Position = new Vector3(0, start, 0);
        arrowGameObject.Scale = arrowGameObject.Scale with { Y = MathF.Abs(arrowGameObject.Scale.Y) * (swipeDown ? -1 : 1) };
        arrowGameObject.Shown = true;
        arrowGameObject.TweenY(end, ArrowTime).Eased(Ease.Linear).Repeat();
    }

    private void HideArrow()
    {
        arrowGameObject?.StopTweens();
        arrowGameObject?.Shown = false;
    }

    private void Tell(string state) => Chronicle.Tell($"{Object.Get<ActivityType>()?.ActivityName}", Object.Name, state);
}

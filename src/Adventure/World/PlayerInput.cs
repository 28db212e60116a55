namespace Lumenwise.Adventure.World;

/// <summary>Turns taps on the ground into walks, and knows how long nothing was tapped.</summary>
public sealed class PlayerInput : Component
{
    /// <summary>Played when the player has done nothing for long.</summary>
    public ActionList? putToSleep;

    /// <summary>Shown where the player is sent.</summary>
    public GameObject? clickMarker;

    /// <summary>While it is set, taps are not noted.</summary>
    public bool playerNeedsToSleep;

    /// <summary>Where the last noted tap was, in the world.</summary>
    public Vector2 touchStart;

    /// <summary>A hotspot was tapped. Whoever waits for it takes it back.</summary>
    public bool isHotspotClicked;

    public bool canWalk = true;
    public bool canUseHotspots = true;

    private GameObject? shownMarker;

    // View points between two fingers as the second one came down, as long as they only tap.
    private float? spread;

    /// <summary>Two fingers have moved apart, by so many view points since the last frame, or together.</summary>
    public event Action<float>? Pinched;

    /// <summary>Whether the menus of the interface answer.</summary>
    public bool CanUseMenus
    {
        get;
        set
        {
            field = value;
            foreach (var member in Run.Root.Branch())
                if (member.Get<Menus>() is not null && member.Get<Group>() is { } group)
                    group.isInteractive = value;
        }
    } = true;

    /// <summary>While it says so, taps are not noted.</summary>
    public Func<bool> IsSuppressed { get; set; } = () => false;

    /// <summary>The game time of the last noted tap.</summary>
    public double CurrentInactiveTimer { get; set; }

    [Callable]
    public void PutToSleep() => putToSleep?.Play();

    protected override void OnFrame()
    {
        var input = Run.Input;
        if (input.Touches.Count == 0 || Run.Stage.MainCamera is not { } camera || Run.Scenes.Current.Get<SceneSettings>() is null)
            return;

        var tap = Run.Pointing.Tap;
        if (tap is not null && !Run.Pointing.IsTaken(tap.Finger) && canWalk && !ActionRunner.Instance.IsBlocked)
            Send(camera.ToWorld(tap.At));
        if (IsSuppressed() || playerNeedsToSleep)
            return;

        if (tap is not null)
            (touchStart, CurrentInactiveTimer) = (camera.ToWorld(tap.At), Run.Clock.GameTime);
        if (input.Touches.FindAll(CanPinch) is [.., var one, var other])
            Pinch(one, other);
        else
            spread = null;
    }

    private bool CanPinch(Touch touch) => !Run.Input.HasOnlyRested(touch) && !Run.Pointing.IsBusy(touch.Finger);

    // The first one has sent the player off. As soon as they move apart, the two only look closer.
    private void Pinch(Touch one, Touch other)
    {
        var (now, before) = (Vector2.Distance(one.At, other.At), Vector2.Distance(one.At - one.Moved, other.At - other.Moved));
        if (one.Phase == TouchPhase.Began || other.Phase == TouchPhase.Began)
            spread = before;
        if (spread is { } start)
        {
            if (one.Does != Doing.Goes && other.Does != Doing.Goes)
                return;

            spread = null;
            Run.Newest<Player>()?.Stand();
            shownMarker?.Destroy();
        }

        Pinched?.Invoke(now - before);
    }

    private void Send(Vector2 place)
    {
        if (Run.Newest<Player>() is not { Object.IsActive: true } player)
            return;

        player.WalkTo(new Vector3(Run.Newest<MainCamera>()?.View?.Inside(place) ?? place, 0));
        if (clickMarker is null || player.Goal is not { } goal)
            return;

        shownMarker?.Destroy();
        isHotspotClicked = false;
        shownMarker = clickMarker.Copy(Run.Scenes.Current, new Vector3(goal, 0));
    }
}

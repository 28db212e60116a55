namespace Lumenwise.Platformer.Screens;

/// <summary>Lets a run rest when the child looks at something else.</summary>
public sealed class TQGameHud : Component
{
    public TQPause? pause;

    private bool hadFocus = true;

    /// <summary>The flag is reached: nobody leaves before the card that says so, or what was found would be lost.</summary>
    public void Rest()
    {
        Enabled = false;
        Object.TakeTouches(false);
    }

    protected override void OnFrame()
    {
        var hasLeft = hadFocus && !Run.Input.HasFocus;
        hadFocus = Run.Input.HasFocus;
        if (hasLeft && Run.Newest<TQPlayer>() is { Started: true } && !TQGameManager.instance.pause)
            pause?.OnPause();
    }
}

/// <summary>The title: a tap anywhere leads on.</summary>
public sealed class TQGameMenu : Component
{
    private bool start;

    public void OnPlay()
    {
        start = true;
        TQSceneManager.instance.LoadScene(TQSceneManager.Map);
        TQSoundManager.instance.Tap();
    }

    protected override void OnFrame()
    {
        if (!start && TQGameManager.instance.IsTap)
            OnPlay();
    }
}

/// <summary>Touched, it lets no further tap count.</summary>
public sealed class TQDisableTouch : Component
{
    protected override void OnRelease(Touch touch)
    {
        Run.Log.Write("cl");
        TQGameManager.instance.touchEnabled = false;
    }
}

/// <summary>Its button sounds, if the child has switched sounds on.</summary>
public sealed class TQButtonTap : Component
{
    protected override void OnFirstFrame() => Object.Get<Button>()!.Clicked += TQSoundManager.instance.Tap;
}

/// <summary>Marks the panel of effects.</summary>
public sealed class TQEffectsPanel : Component;

/// <summary>Marks the way to the store.</summary>
public sealed class TQRateGame : Component;

/// <summary>Marks a scene in which somebody runs.</summary>
public sealed class TQGamePlay : Component;

using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Whether bolts move one after the other, or all at any time.</summary>
public enum BoltLockType { Sequential, NonSequential }

public sealed class BoltLockData
{
    public BoltLockType boltLockType;

    /// <summary>Where it hangs.</summary>
    public string lockName = "";

    public string successScreenText = "";

    /// <summary>There is no feast, only the way on.</summary>
    public bool removeUnlockPanel;

    public string lockScreenText = "";

    /// <summary>Of the plate.</summary>
    public Color outerBGColor;

    public ActionList? actionListOnComplete;
    public SimpleCardImageData activitySpriteData = new();
    public List<SliderProps> sliderProps = [];
}

public sealed class SliderProps
{
    /// <summary>The side where the bolt rests.</summary>
    public FillFrom direction;

    public Color knobColor;

    /// <summary>Heard when it is home.</summary>
    public Clip? audioClip;
}

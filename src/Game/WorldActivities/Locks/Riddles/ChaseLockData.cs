using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

public sealed class ChaseLockData
{
    /// <summary>Where it hangs.</summary>
    public string chaseLockName = "";

    /// <summary>There is no feast, only the way on.</summary>
    public bool removeUnlockPanel;

    public string lockScreenText = "";
    public string sucessScreenText = "";

    /// <summary>What the lamps do when it is the child's turn.</summary>
    public string animationClipName = "";

    public ActionList? actionListOnComplete;
    public SimpleCardImageData activitySpriteData = new();

    /// <summary>They light up in this order.</summary>
    public List<ChaserButtonData> chaserButtonData = [];
}

public sealed class ChaserButtonData
{
    // It lights up so many times, drawn anew for each try. One that never does only looks on.
    public int min;
    public int max;

    public Vector2 position;
    public Color color;
    public Clip? audioClip;
}

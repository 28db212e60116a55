namespace Lumenwise.Adventure.Actions;

/// <summary>Looks at the place in another way: at once, or within so many game seconds.</summary>
[Title("Camera", "Camera")]
public sealed class ActionCamera : AdventureAction
{
    [Parameter(nameof(cameraParameterID), nameof(cameraConstantID))] public GameCamera? camera;
    public int cameraParameterID = -1;
    [KnownNumber("object")] public int cameraConstantID;

    public double seconds;
    public bool waits = true;

    private Tween? turning;

    protected internal override bool IsFinished => !waits || turning is not { HasEnded: false };

    protected override void Act() => turning = camera.Exists() ? Run.Newest<MainCamera>()?.LookThrough(camera, seconds) : null;
}

/*
 * Once, on the first frame and only if fitScreen is set, scales its object until the picture
 * covers the camera's view.
 */
namespace com.driftwing.minigames.pingpongball;

/// <summary>Stretches a picture over all that the camera sees.</summary>
public sealed class FillThePitchToMobileScreen : Component
{
    public required Picture spr;
    public bool fitScreen;

    protected override void OnFirstFrame()
    {
        if (!fitScreen || Run.Stage.MainCamera is not { } camera)
            return;

        // At scale one the picture is measured in its own size.
        Object.Scale = Vector3.One;
        Object.Scale = new Vector3(camera.WorldBounds.Size / spr.WorldBounds.Size, 0);
    }
}

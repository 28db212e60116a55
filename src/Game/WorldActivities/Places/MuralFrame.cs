namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The gap in the picture on the wall: something happens when its piece comes near, once.</summary>
public sealed class MuralFrame : Component
{
    public float activeDistance = 1;
    public required GameObject objectPrefab;
    public ActionList? interactionToRun;

    private bool complete;

    protected override void OnFrame()
    {
        if (complete || !objectPrefab.Exists() || Vector3.Distance(Object.WorldPosition, objectPrefab.WorldPosition) >= activeDistance)
            return;

        complete = true;
        interactionToRun?.Play();
    }
}

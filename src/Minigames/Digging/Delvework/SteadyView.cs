namespace Delvework;

/// <summary>Stands on the camera of a level, before everybody who asks what it sees: the picture glides, however many frames there are.</summary>
public sealed class SteadyView : Component
{
    private readonly Glide glide = new();

    protected override void OnCreated() => glide.Begin(Object);

    protected override void OnPhysicsStep() => glide.Step(Object);

    protected override void OnLateFrame() => glide.Show(Object);
}

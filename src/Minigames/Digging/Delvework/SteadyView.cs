namespace Delvework;

/// <summary>Stands on the camera of a level, before everybody who asks what it sees: the picture glides, however many frames there are. When something bursts, it shakes.</summary>
public sealed class SteadyView : Component
{
    private const float Strongest = 0.12f;
    private const float Calming = 0.3f; // in a second
    private const float Swings = 9; // in a second

    private readonly Glide glide = new();
    private Vector3 shaken;
    private float strength;

    public void Jolt() => strength = Strongest;

    protected override void OnCreated() => glide.Begin(Object);

    protected override void OnPhysicsStep()
    {
        Settle();
        glide.Step(Object);
    }

    protected override void OnLateFrame()
    {
        Settle();
        glide.Show(Object);
        if (strength <= 0)
            return;

        var (sideways, up) = MathF.SinCos((float)Run.Clock.GameTime * Swings * MathHelper.TwoPi);
        shaken = new Vector3(sideways * 0.5f, up, 0) * strength;
        Object.Position += shaken;
        strength -= Calming * (float)Run.Clock.FrameTime;
    }

    private void Settle()
    {
        Object.Position -= shaken;
        shaken = Vector3.Zero;
    }
}

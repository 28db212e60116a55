namespace Lumenwise.Minigames.Balloons.Things;

/// <summary>A balloon of any kind.</summary>
public sealed class BaloonScript : Component
{
    // Of the push with which it swells, in game seconds and as a share of its first size.
    private const double PushTime = 0.3;
    private const float PushEnd = 0.3f;

    // It has less time than a bang, and must move a neighbour by his own width.
    private const float PushForce = 50;

    private const float SwellSpeed = 2;
    private const double FarewellTime = 2; // game seconds

    public BaloonType m_Baloon;

    /// <summary>How large it grows, if it is one that swells.</summary>
    public float m_InflateScale = 1.7f;

    /// <summary>It has flown away when nobody sees it any more.</summary>
    public required BaloonLook look;

    private bool m_Inflate;
    private GameObject? m_Effetors;
    private float time;

    public bool HasLeft { get; private set; }

    /// <summary>A tap makes it grow.</summary>
    public bool CanSwell => m_Baloon == BaloonType.INFALTE && !m_Inflate;

    protected override void OnFrame()
    {
        if (HasLeft || look.IsSeen)
            return;

        HasLeft = true;
        if (m_Baloon == BaloonType.Normal)
        {
            SeeOff();
            Level.Report(Object);
        }

        Object.Shown = false;
    }

    // In steps that are alike on every device: what it pushes must end up in the same place.
    protected override void OnPhysicsStep()
    {
        if (!m_Inflate || time >= 1)
            return;

        time += SwellSpeed * (float)Run.Clock.PhysicsStep;
        var share = Math.Clamp(time, 0, 1);
        Object.Scale = Vector3.Lerp(Object.Scale, new Vector3(m_InflateScale), share);
        if (m_Effetors.Exists())
        {
            m_Effetors.WorldPosition = Object.WorldPosition;
            m_Effetors.Scale = Vector3.Lerp(m_Effetors.Scale, new Vector3(PushEnd), share);
        }

        if (time >= 1)
            look.Swell();
    }

    protected override void OnPress(Touch touch)
    {
        if (CanSwell)
            Inflate();
        else if (m_Baloon != BaloonType.TNT)
            look.Tickle();
    }

    protected override void OnDestroyed()
    {
        if (m_Baloon == BaloonType.Evil)
            Level.Report(Object);
    }

    /// <summary>Stars where it was last seen.</summary>
    private void SeeOff()
    {
        SoundController.Instacne.PlaySound("Free");
        var (view, at) = (Run.Stage.MainCamera!.WorldBounds, Object.WorldPosition);
        var holder = GameObjectsHolder.Instance;
        holder.Put(holder.farewell, new Vector3(Math.Clamp(at.X, view.Min.X, view.Max.X), Math.Clamp(at.Y, view.Min.Y, view.Max.Y), 0), FarewellTime);
    }

    private void Inflate()
    {
        TapGuide.Instance?.Note(Object);
        m_Inflate = true;
        SoundController.Instacne.PlaySound("Swell");
        var holder = GameObjectsHolder.Instance;
        m_Effetors = holder.Put(holder.ExplosionEffector, Object.WorldPosition, PushTime);
        m_Effetors.Get<ForceField>()!.force = PushForce;
    }
}

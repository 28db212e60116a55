namespace Lumenwise.Minigames.Bounce.Rings.Items;

public enum MoveType { vertical, horizon }

/// <summary>A thorn that walks to and fro.</summary>
public abstract class WalkingThorn : Component
{
    private const double AutoDelay = 3;

    /// <summary>It goes so much of its own size in a frame, of which there are so many to a physics step.</summary>
    private const float FrameShare = 0.01f;
    private const float FramesToStep = 1.2f;

    protected const float Feeler = 0.1f;

    public MoveType myMoveType;

    /// <summary>Begins by itself.</summary>
    public bool AutoPlay;

    protected Vector2 Size { get; private set; }

    /// <summary>Its way in a physics step.</summary>
    protected Vector2 Way { get; private set; }

    /// <summary>Sets out after so many seconds: up and down for "vertical", else to the sides. Without a word it keeps its own way.</summary>
    public void Ini(string moveType, double delay)
    {
        if (moveType != "")
            myMoveType = moveType == nameof(MoveType.vertical) ? MoveType.vertical : MoveType.horizon;
        Start(SetOut(delay));
    }

    public void Move() =>
        Way = FrameShare * FramesToStep * (myMoveType == MoveType.vertical ? new Vector2(0, Size.Y) : new Vector2(Size.X, 0));

    protected override void OnFirstFrame()
    {
        Size = Object.Get<Collider>()!.Bounds.Size;
        if (AutoPlay)
            Ini("", AutoDelay);
    }

    protected override void OnPhysicsStep()
    {
        if (Way == Vector2.Zero)
            return;

        Object.WorldPosition += new Vector3(Way, 0);
        if (IsAtEnd())
            Way = -Way;
    }

    protected abstract bool IsAtEnd();

    private IEnumerator<Wait> SetOut(double delay)
    {
        yield return Wait.Seconds(delay);
        Move();
    }
}

/// <summary>Turns round wherever something is in its way.</summary>
public sealed class ItemMapDThorn : WalkingThorn
{
    public LayerMask ChangeDirectLayerChecker;

    protected override bool IsAtEnd()
    {
        var middle = Object.Get<Collider>()!.Bounds.Middle;
        return Run.Physics.FirstHit(middle, middle + Vector2.Normalize(Way) * (Size.Y / 2 + Feeler), ChangeDirectLayerChecker) is not null;
    }
}

/// <summary>Turns round at both ends of its track.</summary>
public sealed class ItemMapDThorn1 : WalkingThorn
{
    public required BoxCollider myRay;

    protected override bool IsAtEnd()
    {
        var lead = Object.Get<Collider>()!.Bounds.Middle + new Vector2(MathF.Sign(Way.X), MathF.Sign(Way.Y)) * (Size / 2 + new Vector2(Feeler));
        return !myRay.Bounds.Contains(lead);
    }
}

/// <summary>The track of a thorn, which runs in it.</summary>
public sealed class ItemMap_DThornRay : Component
{
    public required ItemMapDThorn1 DThorn;

    /// <summary>A piece of the track for each cell.</summary>
    public GameObject? track;

    public void Ini(string moveType, double delay)
    {
        var size = Object.Get<BoxCollider>()!.size;
        DThorn.Object.WorldPosition = Object.WorldPosition;
        DThorn.Ini(moveType, delay);
        if (track is null)
            return;

        var (isUpright, length) = (size.Y > size.X, MathF.Max(size.X, size.Y));
        for (var i = 0; i < length; i++)
        {
            var along = i + 0.5f - length / 2;
            track.Copy(Object, isUpright ? new Vector3(0, along, 0) : new Vector3(along, 0, 0)).Turn = isUpright ? 90 : 0;
        }
    }
}

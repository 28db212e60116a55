namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>The road: a few pieces in a row. The last one behind the ball becomes the first one ahead.</summary>
public sealed class GroundSpawner : Component
{
    public required GameObject groundTemplate;
    public int numberOfObjects;

    /// <summary>So far the ball is past the beginning of a piece when that one moves on, in units.</summary>
    public float recycleOffset;

    public int zIndex;
    public required GameObject parent;

    private readonly Queue<GameObject> pieces = [];
    private GameObject lastObject = null!;
    private Vector3 nextPosition;

    /// <summary>Lays it anew, from where this stands.</summary>
    public void GameStart()
    {
        (nextPosition, lastObject) = (Object.Position, Object);
        for (var i = 0; i < pieces.Count; i++)
            Recycle();
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < numberOfObjects; i++)
            pieces.Enqueue(groundTemplate.Copy(parent, new Vector3(0, 0, -100)));
        GameStart();
    }

    protected override void OnFrame()
    {
        if (pieces.TryPeek(out var oldest) && BaseCharacterController.distanceTraveled > oldest.Position.X + recycleOffset)
            Recycle();
    }

    private void Recycle()
    {
        if (lastObject.Get<Picture>() is { } picture)
            nextPosition.X += picture.WorldBounds.Size.X;
        nextPosition.Z = zIndex;
        lastObject = pieces.Dequeue();
        lastObject.Position = nextPosition;
        pieces.Enqueue(lastObject);
    }
}

namespace Corvane.Kindling.Prototyping;

/// <summary>Scatters things around the middle of the world, none too near to another.</summary>
public abstract class LevelGeneratorBase : Component
{
    private static readonly PerVisit<List<GameObject>> all = new(() => []);

    /// <summary>Kept free at the edges.</summary>
    public float border = 0.32f;

    /// <summary>Half of the width and height. 0 for what the camera sees.</summary>
    public Vector2 bounds;

    /// <summary>From one to the next, at least.</summary>
    public float distance = 0.5f;

    /// <summary>So often it may try. After that nothing more finds a place.</summary>
    public int failSafe = 1000;

    /// <summary>0 for any place.</summary>
    public int gridSizeInPixels;

    /// <summary>Takes the place of the bounds.</summary>
    public OrthographicResolution? orthographicResolution;

    public float pixelsPerUnit = 100;

    /// <summary>So far around the middle nothing lies.</summary>
    public float safeZone = 1.5f;

    private int _fails;

    /// <summary>What keeps others away.</summary>
    public static List<GameObject> objects => all.Value;

    /// <summary>Finds a free place for it. If there is none, it ends.</summary>
    public void Position(GameObject clone)
    {
        clone.WorldPosition = _GetRange();
        while (!_EnoughDistance(clone) && _fails < failSafe)
        {
            clone.WorldPosition = _GetRange();
            _fails++;
        }

        if (_fails >= failSafe)
        {
            clone.Destroy();
            return;
        }

        clone.Shown = true;
        objects.Add(clone);
    }

    public Vector3 _GetRange()
    {
        var place = Candidate();
        while (place.Length() <= safeZone && _fails < failSafe)
        {
            place = Candidate();
            _fails++;
        }

        return place;
    }

    public bool _EnoughDistance(GameObject obj)
    {
        foreach (var other in objects)
            if (other.Exists() && (Vector3.Distance(other.WorldPosition, obj.WorldPosition) <= distance
                || other.Get<Picture>() is { } its && obj.Get<Picture>() is { } own && its.WorldBounds.Meets(own.WorldBounds)))
                return false;

        return true;
    }

    public Vector3 _Grid(Vector3 position)
    {
        return new Vector3(Snap(position.X), Snap(position.Y), position.Z);

        float Snap(float value) => (int)(value * pixelsPerUnit) / gridSizeInPixels * gridSizeInPixels / pixelsPerUnit;
    }

    protected override void OnDestroyed() => objects.Clear();

    /// <summary>To be called before it places anything.</summary>
    protected void SetUp()
    {
        if (objects.Count == 0)
            foreach (var marker in Run.Root.FindAll<LevelGeneratorMarker>())
                objects.Add(marker.Object);
        if (orthographicResolution is { resolutionSettings: var seen })
            bounds = new Vector2(seen.width, seen.height) / pixelsPerUnit / 2;
        else if (bounds == Vector2.Zero)
            bounds = CameraHelpers.OrthographicBounds().Size / 2;
    }

    private Vector3 Candidate()
    {
        var most = bounds - new Vector2(border);
        Vector3 place = new(Anywhere(most.X), Anywhere(most.Y), 0);
        return gridSizeInPixels > 0 ? _Grid(place) : place;
    }

    private float Anywhere(float most) => MathHelper.Lerp(-most, most, Run.Random.NextSingle());
}

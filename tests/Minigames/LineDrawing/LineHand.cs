namespace Lumenwise.Tests.Minigames;

/// <summary>A finger that follows a guide. Without a seed it is a careful one.</summary>
internal sealed class LineHand(int seed = 0)
{
    // In units: a tenth is 3 mm on a tablet.
    private const float Miss = 0.1f;
    private const float Shake = 0.03f;

    // In units a second.
    private const float Speed = 1.5f;
    private const float Haste = 2;

    private const double RestAtEnd = 1 / 6.0; // seconds

    private readonly Random random = new(seed);

    /// <summary>Where the finger is in each frame.</summary>
    public IEnumerable<Vector2> Follow(List<Vector2> guide, double framesASecond)
    {
        var speed = seed == 0 ? Speed : Speed + Haste * random.NextSingle();
        var way = guide.ConvertAll(point => point + Off(Miss));
        for (var i = 0; i + 1 < way.Count; i++)
        {
            var frames = MathF.Ceiling(Vector2.Distance(way[i], way[i + 1]) / speed * (float)framesASecond);
            for (var frame = 0; frame < frames; frame++)
                yield return Vector2.Lerp(way[i], way[i + 1], frame / frames) + Off(Shake);
        }

        for (var frame = 0; frame < RestAtEnd * framesASecond; frame++)
            yield return way[^1];
    }

    private Vector2 Off(float most) => seed == 0 ? Vector2.Zero : new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * most;
}

/*
 * On creation it makes count objects with a picture each, and the base finds a free place for
 * every one or destroys it. Pictures are drawn as from a bag, so with 3 sprites and a count of 7
 * each comes at least twice.
 */
namespace Corvane.Kindling.Prototyping;

/// <summary>Scatters pictures. Each is used once before any comes again.</summary>
public sealed class BackgroundGenerator : LevelGeneratorBase
{
    /// <summary>0: one of each.</summary>
    public int count;

    public int orderInLayer;
    public bool randomRotation;
    public List<Art> sprites = [];

    private readonly List<Art> _sprites = [];

    protected override void OnCreated()
    {
        SetUp();
        if (count == 0)
            count = sprites.Count;
        for (var i = 0; i < count && sprites.Count > 0; i++)
        {
            var sprite = Draw();
            GameObject shown = new(sprite.Group ?? sprite.File.Name, Object);
            // The picture must be on it before Position, which also compares picture bounds.
            shown.Add(new Picture { art = sprite, order = orderInLayer });
            Position(shown);
            if (randomRotation)
                shown.Turn = Run.Random.Next(359);
        }
    }

    private Art Draw()
    {
        if (_sprites.Count == 0)
            _sprites.AddRange(sprites);
        var at = Run.Random.Next(_sprites.Count);
        var drawn = _sprites[at];
        _sprites.RemoveAt(at);
        return drawn;
    }
}

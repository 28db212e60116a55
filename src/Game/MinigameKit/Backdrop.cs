namespace Lumenwise.Game.MinigameKit;

/// <summary>A picture far behind a level, as wide as the level is: it follows on itself to both sides. Up and down it stays with the camera.</summary>
public sealed class Backdrop : Drawn
{
    public required Art art;

    /// <summary>The share of the camera's way that it is left behind: 0 stays with the camera, 1 with the world.</summary>
    public float speed;

    /// <summary>How far it is above the middle of the view.</summary>
    public float rise;

    public override Box Bounds => new(Object.WorldPlace.Inward(View.Min), Object.WorldPlace.Inward(View.Max));

    private Box View => Run.Stage.MainCamera?.WorldBounds ?? default;

    protected override void Paint(Pen pen)
    {
        var (picture, seen) = (new Box(art.Box.Min / Art.PixelsPerUnit, art.Box.Max / Art.PixelsPerUnit), Bounds);
        var way = seen.Middle.X * speed;
        var first = MathF.Floor((way - seen.Size.X / 2 - picture.Min.X) / picture.Size.X) * picture.Size.X;
        for (var x = first - way; x + picture.Min.X < seen.Size.X / 2; x += picture.Size.X)
        {
            var at = seen.Middle + new Vector2(x, rise);
            pen.Draw(art, new Box(at + picture.Min, at + picture.Max), colour);
        }
    }
}

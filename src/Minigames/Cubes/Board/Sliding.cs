namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Something on the board that slides with every swipe.</summary>
public abstract class Sliding : Component
{
    private const float LeanTurn = 4;
    private const double LeanTime = 0.06;
    private const float Squash = 0.06f;
    private const double SquashTime = 0.06;

    /// <summary>What is seen of it. It leans and squashes; the cell stays where it is.</summary>
    public required GameObject look;

    private bool wasSliding;

    /// <summary>It stands, and the next swipe moves it.</summary>
    public bool thiscanmove => Piece.thiscanmove;

    internal Piece Piece { get; } = new();

    /// <summary>Shows it on its way from one quarter of a cell to the next.</summary>
    internal void Show(float share)
    {
        var at = Vector2.Lerp(Piece.Before.ToVector2(), Piece.gohere.ToVector2(), share) / Slide.Quarters;
        var place = Merging.Layer(new Vector2(at.X + 0.5f, -at.Y - 0.5f));
        if (Object.Position != place)
            Object.Position = place;
        if (wasSliding != thiscanmove)
            return;

        wasSliding = !thiscanmove;
        look.StopTweens();
        look.TweenTurn(wasSliding ? LeanTurn * (Piece.gohere.X - Piece.Before.X) : 0, LeanTime);
        (look.Position, look.Scale) = (Vector3.Zero, Vector3.One);
        if (!wasSliding)
            look.TweenScale(new Vector3(1 + Squash / 2, 1 - Squash, 1), SquashTime).Yoyo(2);
    }

    protected override void OnCreated()
    {
        var cell = new Point((int)Object.Position.X, (int)-Object.Position.Y);
        Piece.gohere = Piece.Before = new Point(cell.X * Slide.Quarters, cell.Y * Slide.Quarters);
    }
}

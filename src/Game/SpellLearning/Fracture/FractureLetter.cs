namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>Something that can fall over and be put up again: a letter, or a whole word. What stands behind it stays.</summary>
public sealed class FractureLetter : Component
{
    private const double FlipTime = 0.18;

    public required Label label;

    /// <summary>Behind the letter, if it has a tile of its own.</summary>
    public Image? tile;

    public Art? rest;
    public Art? turned;
    public Art? picked;
    public Art? right;

    /// <summary>Around the chosen letter, if it has no tile.</summary>
    public GameObject? ring;

    private Vector2 flip = Vector2.One;

    /// <summary>In degrees, to the right.</summary>
    private float turn;

    public string Text { get => label.text ?? ""; set => label.text = value; }

    /// <summary>Mirrored both ways and turned half round, it stands upright, too.</summary>
    public bool IsUpright => (flip.X, flip.Y, turn) is (1, 1, 0) or (-1, -1, 180);

    public void Flip(Vector2 sides) => Stand(sides, turn);

    public void FlipAcross() => Stand(flip * new Vector2(-1, 1), turn);

    public void FlipDown() => Stand(flip * new Vector2(1, -1), turn);

    public void TurnBy(float degrees) => Stand(flip, (turn + degrees + 360) % 360);

    public void TurnTo(float degrees) => Stand(flip, degrees);

    public void StandUp() => Stand(Vector2.One, 0);

    /// <summary>The tile tells whether it is chosen, and whether it still lies.</summary>
    public void Look(bool isPicked, bool isDone = false)
    {
        tile?.art = isDone ? right : isPicked ? picked : IsUpright ? rest : turned;
        ring?.Shown = isPicked;
    }

    private void Stand(Vector2 sides, float degrees)
    {
        (flip, turn) = (sides, degrees);
        var letter = label.Object;
        letter.StopTweens();
        letter.TweenScale(new Vector3(flip, 1), FlipTime);
        letter.TweenTurnShortWay(-turn, FlipTime); // an object turns to the left
    }
}

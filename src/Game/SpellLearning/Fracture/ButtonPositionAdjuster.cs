namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>A piece of a sentence, or the word that is mended. It flies about until it is caught and put into a slot.</summary>
public sealed class ButtonPositionAdjuster : Component
{
    // What becomes of a piece, as its object's name tells.
    public const string Normal = "NormalObject";
    public const string Chosen = "FractureThis";
    public const string LettersFell = "LetterFissure";
    public const string WordFell = "WordFissure";
    public const string ShownUpright = "NormalWord";

    private const double TimeToFly = 0.5;
    private const double FlightTime = 5;
    private const float FurthestFlight = 50;
    private const float HighestFlight = 12;

    public required Group group;
    public required GameObject letters;
    public Image? frame;
    public List<GameObject> wings = [];
    public Art? rest;
    public Art? held;
    public Art? fixedLook;
    public Art? shaky;

    private bool isDragged;
    private float room;

    public string Content { get; set; } = "";

    /// <summary>Where it belongs.</summary>
    public GameObject? SlotHolder { get; set; }

    /// <summary>Not if it stands there from the start.</summary>
    public bool Clickable { get; set; } = true;

    public Vector3 StartPosition { get; private set; }

    public bool IsNormal => Object.Name == Normal;

    public bool HasFallen => Object.Name is LettersFell or WordFell;

    internal FractureLetter[] Letters => [.. letters.Children.Select(letter => letter.Get<FractureLetter>()!)];

    private static FractureSpell Puzzle => FractureSpell.Instance;

    /// <summary>From now on it flies around this place, with so much room on each side.</summary>
    public void PositionRecord(float room)
    {
        (StartPosition, this.room) = (Object.Position, Math.Min(room, FurthestFlight));
        Start(FlyLater());
    }

    public void StartAnimation()
    {
        if (!Clickable)
            return;

        var away = new Vector3(Stray(room), Stray(HighestFlight), 0);
        Object.TweenPosition(StartPosition + away, FlightTime).Eased(Ease.InOutSine).Then(StartAnimation);
    }

    /// <summary>Stands in its slot from the start, and stays there.</summary>
    public void Perform()
    {
        Clickable = false;
        Place(SlotHolder!);
    }

    /// <summary>Shows where it belongs.</summary>
    public void EnableHint()
    {
        Place(SlotHolder!);
        foreach (var letter in Letters)
            letter.StandUp();
    }

    /// <summary>Into a slot.</summary>
    public void Place(GameObject slot)
    {
        Object.StopTweens();
        Object.MoveTo(slot, staysPut: false);
        (Object.Position, Object.Scale) = (Vector3.Zero, Vector3.One);
        Look();
    }

    /// <summary>As it now stands: in the air, in the hand, in its slot or on the floor.</summary>
    public void Look(bool isHeld = false)
    {
        var isPlaced = Object.Parent?.Parent == Puzzle.GridForWord;
        frame?.art = HasFallen ? shaky : isHeld ? held : Clickable ? rest : fixedLook;
        foreach (var wing in wings)
            wing.Shown = !isPlaced;
    }

    protected override void OnPress(Touch touch)
    {
        isDragged = false;
        Puzzle.PointerDown(this);
    }

    protected override void OnDrag(Touch touch)
    {
        isDragged |= !touch.IsInPlace;
        if (isDragged)
            Puzzle.OnDrag(this, touch.At);
    }

    protected override void OnRelease(Touch touch)
    {
        if (isDragged)
            Puzzle.OnEndDrag(this, touch.At);
        else if (LetterAt(touch.At) is { } letter)
            Puzzle.ButtonClick(this, letter);
        else
            Puzzle.LetGo(this);
    }

    private IEnumerator<Wait> FlyLater()
    {
        yield return Wait.Seconds(TimeToFly);
        if (Object.Parent == Puzzle.Spawner_obj)
            StartAnimation();
    }

    private float Stray(float furthest) => (2 * Run.Random.NextSingle() - 1) * furthest;

    // The nearest one: a finger is wider than a letter.
    private FractureLetter? LetterAt(Vector2 view)
    {
        var at = Object.Canvas!.FromView(view);
        return Letters.MinBy(letter => Vector2.DistanceSquared(at, letter.Object.WorldPosition.Flat));
    }
}

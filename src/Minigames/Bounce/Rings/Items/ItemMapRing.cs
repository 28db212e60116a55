namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>A ring. It counts once, when the ball goes from one side of it to the other.</summary>
public sealed class ItemMapRing : ItemMapInterface
{
    private const int Points = 500;
    private const float Swing = 8;
    private const double SwingTime = 0.12;

    private static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>Turn grey when it is passed.</summary>
    public List<Picture> AllSpriteRender = [];

    /// <summary>Takes their place then.</summary>
    public GameObject? passedLook;

    /// <summary>Flies up then.</summary>
    public GameObject? sparks;

    private bool isPassed;
    private float? entrySide;

    /// <summary>How far the ball is across it: to the right of one that stands, above one that lies.</summary>
    public float GetSignCount(MainCharacterController player)
    {
        var way = player.Object.WorldPosition - Object.WorldPosition;
        return Object.Turn == 0 ? way.X : way.Y;
    }

    protected override void OnPlayerStayEvent(MainCharacterController player)
    {
        if (isPassed)
            return;

        var side = GetSignCount(player) >= 0 ? 1 : -1;
        entrySide ??= side;
        if (side == entrySide)
            return;

        isPassed = true;
        foreach (var picture in AllSpriteRender)
            (picture.colour, picture.Object.Shown) = (grey, passedLook is null);
        passedLook?.Shown = true;
        look?.TweenTurn(-side * Swing, SwingTime).Yoyo(4);
        sparks?.Copy(Run.Scenes.Current, player.Object.WorldPosition);
        PlayMySound();
        GameUtils.RaiseMessage(GameEvent.OnPlayerPassRingEvent.Instance);
        Give(Points);
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (BallOf(contact) is not null)
            entrySide = null;
    }
}

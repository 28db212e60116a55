namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>A thing of the map that does something when the ball comes to it.</summary>
public abstract class ItemMapInterface : Component
{
    /// <summary>How it sounds.</summary>
    public Clip? au;

    /// <summary>Looks like this from then on.</summary>
    public Art? spriteOnEnterPlayer;

    public Art? spriteOnStayPlayer;
    public Picture? myrender;

    /// <summary>Stands at its foot, and moves when the ball has come.</summary>
    public GameObject? look;

    protected static GamePlayManager Rules => GamePlayManager.Instance;

    public void PlayMySound()
    {
        if (au is not null)
            MusicManager.Instance.PlayOneShot(au);
    }

    protected virtual void OnPlayerEnterEvent(MainCharacterController player) { }

    protected virtual void OnPlayerStayEvent(MainCharacterController player) { }

    /// <summary>More points, and lives.</summary>
    protected static void Give(int score, int lives = 0)
    {
        var change = GameEvent.OnPlayerStatusChange.Instance;
        (change.LifeAdd, change.ScoreAdd) = (lives, score);
        GameUtils.RaiseMessage(change);
    }

    protected override void OnCreated() => myrender ??= Object.Get<Picture>();

    protected override void OnContactBegin(Contact contact)
    {
        if (BallOf(contact) is not { } ball)
            return;

        Show(spriteOnEnterPlayer);
        OnPlayerEnterEvent(ball);
    }

    protected override void OnContactStay(Contact contact)
    {
        if (BallOf(contact) is not { } ball)
            return;

        Show(spriteOnStayPlayer);
        OnPlayerStayEvent(ball);
    }

    /// <summary>Only the ball counts.</summary>
    protected static MainCharacterController? BallOf(Contact contact) =>
        contact.Other.Object.Tag == TagConstans.PLAYER ? contact.Other.Object.Get<MainCharacterController>() : null;

    private void Show(Art? art)
    {
        if (art is not null)
            myrender?.art = art;
    }
}

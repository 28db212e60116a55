/*
 * A closed gate is a solid collider, and the ball can win only once that has become a trigger. The
 * message that all rings are passed starts a coroutine, which empties the picture bit by bit and
 * changes the collider at its end. From then on a live ball that enters or stays in contact wins.
 */
namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>Opens when all rings are passed. Whoever rolls into it then has won.</summary>
public sealed class ItemMapGate : ItemMapInterface
{
    // It opens in so many steps.
    private const int Steps = 100;

    public double OpenGateStepTime = 0.1;
    public required SpriteFiller gateRender;

    /// <summary>Shines behind it.</summary>
    public GameObject? light;

    public Clip? opens;

    private BoxCollider collider = null!;
    private bool isPlayed;

    public void OpenGate(GameEvent.OnPlayerPassAllRingEvent message)
    {
        // A further message while it opens, or once it is open, starts nothing anew.
        if (collider.isTrigger || gateRender.percent < 1)
            return;

        MusicManager.Instance.PlayOneShot(opens);
        light?.Shown = true;
        Start(Open());
    }

    protected override void OnFirstFrame()
    {
        collider = Object.Get<BoxCollider>()!;
        collider.isTrigger = false;
        GameUtils.AddHandler<GameEvent.OnPlayerPassAllRingEvent>(OpenGate);
    }

    protected override void OnDestroyed() => GameUtils.RemoveHandler<GameEvent.OnPlayerPassAllRingEvent>(OpenGate);

    protected override void OnPlayerEnterEvent(MainCharacterController player)
    {
        if (!collider.isTrigger || player.playerStatus != PlayerStatus.LIVE)
            return;

        if (!isPlayed)
            PlayMySound();
        isPlayed = true;
        Rules.WinGame();
    }

    // Whoever leans on it while it opens is in it then.
    protected override void OnPlayerStayEvent(MainCharacterController player) => OnPlayerEnterEvent(player);

    private IEnumerator<Wait> Open()
    {
        for (var begun = Run.Clock.GameTime; gateRender.percent > 0;)
        {
            yield return Wait.Frame;
            // Reckoned from the time since it began, so the frame rate doesn't matter: with 0.1 a
            // step it takes 10 seconds, and after 2.5 of them 0.75 is left.
            gateRender.percent = MathF.Max(0, 1 - (float)((Run.Clock.GameTime - begun) / OpenGateStepTime / Steps));
        }

        collider.isTrigger = true;
        collider.size.X /= 2;
    }
}

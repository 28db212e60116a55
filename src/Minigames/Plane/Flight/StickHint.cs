namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>Lets the hand show the joystick to whoever doesn't touch it. Who has flown well knows it already.</summary>
public sealed class StickHint : Component
{
    private const int KnownAfter = 20;

    public required VirtualJoystick joystick;

    /// <summary>From the knob to one side, and on to the other.</summary>
    public required List<GameObject> way;

    private bool isTeaching;

    private HelpingHand Hand => Object.Get<HelpingHand>()!;

    protected override void OnEnabled() => ZaviFliesGameManager.GameStateChanged += Follow;
    protected override void OnDisabled() => ZaviFliesGameManager.GameStateChanged -= Follow;

    protected override void OnFrame()
    {
        if (isTeaching && joystick.InputDirection != Vector2.Zero)
            Rest();
    }

    private void Follow(GameState state)
    {
        if (state != GameState.Playing)
        {
            Rest();
            return;
        }

        Hand.Watch(() => way, atOnce: ServicesManager.Instance.ScoreManager.BestScore < KnownAfter);
        isTeaching = true;
    }

    private void Rest()
    {
        isTeaching = false;
        Hand.Rest();
    }
}

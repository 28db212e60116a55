namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>Whoever touches it is lost.</summary>
public sealed class ItemMapThorn : ItemMapInterface
{
    protected override void OnPlayerEnterEvent(MainCharacterController player)
    {
        if (player.playerStatus != PlayerStatus.LIVE)
            return;

        PlayMySound();
        Rules.KillPlayer();
    }

    // It may have come back to life right here.
    protected override void OnPlayerStayEvent(MainCharacterController player) => OnPlayerEnterEvent(player);
}

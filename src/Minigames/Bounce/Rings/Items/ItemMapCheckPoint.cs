namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>A flower that remembers how far the ball has come, and how large it was.</summary>
public sealed class ItemMapCheckPoint : ItemMapInterface
{
    private const int Points = 500;
    private const float BudScale = 0.6f;
    private const double BloomTime = 0.35;

    /// <summary>Hums until the ball has been here.</summary>
    public Source? chkPntProximitySound;

    private bool isPlayed;

    protected override void OnEnabled() => au = VersionClips.Of(Object, 0, au);

    protected override void OnPlayerEnterEvent(MainCharacterController player)
    {
        (Rules.currentCheckPoint, Rules.curentCheckPointSize) = (Object.WorldPosition, player.playerSize);
        Give(Points);
        chkPntProximitySound?.mute = true;
        if (isPlayed)
            return;

        isPlayed = true;
        PlayMySound();
        look?.Scale = new Vector3(BudScale);
        look?.TweenScale(1, BloomTime).Eased(Ease.OutBack);
    }
}

namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>A flower that remembers how far the ball has come, and how large it was.</summary>
public sealed class ItemMapCheckPoint : ItemMapInterface
{
    private const int Points = 500;
    private const float BudScale = 0.6f;
    private const double BloomTime = 0.35;
    private const float Deepest = 4; // units

    /// <summary>Hums until the ball has been here.</summary>
    public Source? chkPntProximitySound;

    private bool isPlayed;

    protected override void OnEnabled() => au = VersionClips.Of(Object, 0, au);

    // Where the map lets it hang in the air, it comes down to the ground.
    protected override void OnFirstFrame()
    {
        var foot = new Vector2(Object.WorldPosition.X, Object.WorldPosition.Y - 0.9f);
        if (Run.Physics.FirstHit(foot, foot - new Vector2(0, Deepest), Rules.ground_layers) is { } ground)
            Object.WorldPosition += new Vector3(0, ground.Point.Y - foot.Y + 0.1f, 0);
    }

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

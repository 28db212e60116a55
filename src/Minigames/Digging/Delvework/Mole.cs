namespace Delvework;

/// <summary>Plays tag: she runs in the digger's row, and comes nearer whenever something stops him.</summary>
public sealed class Mole : DelveworkTile
{
    // So far into the view she hurries.
    private const float Behind = 4;
    private const float Hurry = 1.25f;

    /// <summary>Firenuts do nothing to her.</summary>
    public bool invincible = true;

    /// <summary>What a firenut makes of her.</summary>
    public GameObject? flown;

    private Tilelayer Layer => settings!.layer!;
    private Vector3 At => Object.WorldPosition;

    /// <summary>So far to the left of the view.</summary>
    public void ResetPosition(float start) => Object.WorldPosition = At with { X = CameraHelpers.OrthographicBounds().Min.X - start };

    protected override void OnPhysicsStep()
    {
        if (Timing.Paused)
            return;

        Chase();
        if (!invincible)
            Meet();
    }

    private void Chase()
    {
        var tile = Layer.GetTile(At.X, At.Y);
        if (tile is Player player)
        {
            player.Kill();
            player.Object.Destroy();
        }
        else
            tile?.Erase();

        var way = settings!.speed * (float)Run.Clock.PhysicsStep;
        if (At.X < CameraHelpers.OrthographicBounds().Min.X + Behind)
            way *= Hurry;
        var row = settings.player.Exists() ? settings.player.Object.WorldPosition.Y : At.Y;
        Object.WorldPosition = new Vector3(At.X + way, row, At.Z);
    }

    /// <summary>A firenut in her way bursts.</summary>
    private void Meet()
    {
        if (Layer.GetTile(At.X, At.Y) is not FallingTile tile || !Settings.IsType(tile.Object.Name, settings!.explosivesSettings.identifiers))
            return;

        tile.ChainExplosions(Layer);
        flown?.Copy(Run.Scenes.Current, At);
        if (settings.player.Exists())
            ResetPosition(Player.StartDistance);
        else
            Erase();
    }
}

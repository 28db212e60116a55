/*
 * Moves a tile down cell by cell, driven by OnTileUpdate. Drop sets a target one cell lower, Fall
 * approaches it and registers the tile in the layer, and at the target the space below is looked
 * at again. If that is free, the next Drop follows in the same update; otherwise Land ends the
 * fall. Between updates Glide shifts the shown position, so Place adds the lag back.
 */
namespace Delvework;

/// <summary>A stone, a firenut, gold: it falls as soon as nothing is below it.</summary>
public sealed class FallingTile : DelveworkTile
{
    private const int ExplosionOrder = 10;

    // A landed stone gives a little, and is itself again.
    private const float Squash = 0.92f;
    private const double SquashTime = 0.09;

    public float gravity = 1;

    private readonly Glide glide = new();
    /// <summary>
    /// Stays true through several cells in a row, so Land comes once, at the end of the whole fall.
    /// </summary>
    private bool hasFallen;
    private GameObject? rush;
    private Vector3 target;

    public bool IsFalling { get; private set; }

    protected override Vector3 Place => Object.WorldPosition + glide.Lag(Object);

    public override void OnTileUpdate(Tilelayer tileLayer)
    {
        if (IsFalling)
        {
            // Must come before Fall, which would otherwise move on from the shown place instead of
            // the real one.
            glide.Step(Object);
            Fall(tileLayer);
            if (IsDestroyed) // it was a firenut
                return;
        }

        if (!IsFalling && IsLoose(tileLayer))
            Drop();
        else if (!IsFalling && hasFallen)
            Land();
    }

    protected override void Exlosion()
    {
        EmitterGroup.Play(settings!.explosivesSettings.explosion, Object.WorldPosition, 1, ExplosionOrder);
        settings.explosivesSettings.sound.Play();
        Run.Newest<SteadyView>()?.Jolt();
    }

    protected override void OnLateFrame()
    {
        if (IsFalling || glide.IsOnTheWay)
            glide.Show(Object);
    }

    private void Fall(Tilelayer tileLayer)
    {
        var at = Object.Position;
        // Gravity is a steady speed in cells a second: with 1, a cell takes a second. The maximum
        // keeps a long step from passing the target.
        at.Y = MathF.Max(target.Y, at.Y - gravity * (float)Run.Clock.PhysicsStep);
        Object.Position = at;
        tileLayer.SetTile(Object.WorldPosition.X, Object.WorldPosition.Y, this);
        if (at.Y > target.Y)
            return;

        IsFalling = false;
        // Only a firenut goes off here; ChainExplosions returns at once for other names.
        if (Below(tileLayer) is not null)
            ChainExplosions(tileLayer);
    }

    /// <summary>
    /// The digger holds nothing up: what lies above him drops onto him.
    /// </summary>
    private bool IsLoose(Tilelayer tileLayer) => Below(tileLayer) is null or Player;

    private TileBehaviour? Below(Tilelayer tileLayer) => tileLayer.GetTile(Object.WorldPosition.X, Object.WorldPosition.Y - 1);

    private void Drop()
    {
        if (spriteRenderer is { art: { } art })
        {
            // The name changes with the art, and rules such as lethalOnImpact go by the name.
            spriteRenderer.art = settings!.GetReplacement(art);
            Object.Name = spriteRenderer.art.Group!;
        }

        (IsFalling, hasFallen, target) = (true, true, Object.Position - Vector3.UnitY);
        glide.Begin(Object);
        rush ??= MakeRush();
        rush?.Shown = true;
    }

    private void Land()
    {
        hasFallen = false;
        rush?.Shown = false;
        settings!.landing.Play();
        // 1 / 0.92 is about 1.087: as much wider as it is lower, and then back.
        Object.TweenScale(new Vector3(1 / Squash, Squash, 1), SquashTime).Yoyo(2);
    }

    /// <summary>What tells that it falls, for as long as it does.</summary>
    private GameObject? MakeRush()
    {
        if (settings!.rush is not { } template)
            return null;

        var made = template.Copy(Object, Vector3.Zero);
        made.Get<Picture>()!.art = settings.InVersion(made.Get<Picture>()!.art!);
        return made;
    }
}

/*
 * Configure turns the cannon to its type, makes its one bullet and starts the endless firing; the
 * shots then come 1.05 seconds apart, pause and fuse together. The cover has no part in that: it
 * only hides the paint until a painted neighbour calls Trigger.
 */
namespace Mirewold.CryptPaint.Tiles;

/// <summary>Shoots along its lane, again and again.</summary>
public sealed class CannonTile : BaseTileBehaviour, ITriggerByNeighborTile, IChecked
{
    private const double Pause = 1;
    private const double Fuse = 0.05;

    public WorldTileType m_Type = WorldTileType.CANNON_FIRE_RIGHT;

    /// <summary>Its muzzle.</summary>
    public required GameObject m_FirePoint;

    public required CannonBullet m_BulletPrefab;
    public required Animator m_Animator;

    private CannonBullet m_Bullet = null!;

    public override void Configure()
    {
        Object.Turn = m_Type switch
        {
            WorldTileType.CANNON_FIRE_RIGHT => -90,
            WorldTileType.CANNON_FIRE_LEFT => 90,
            WorldTileType.CANNON_FIRE_DOWN => 180,
            _ => 0,
        };
        m_Animator.Play("idle");
        m_Bullet = m_BulletPrefab.Object.Copy(Object).Get<CannonBullet>()!;
        m_Bullet.Configure(m_FirePoint.Position);
        Start(HandleFiringLogic());
        IsCovered = true;
    }

    public void Trigger() => IsCovered = false;

    /// <summary>
    /// Holds only while the cannon types stand side by side in WorldTileType.
    /// </summary>
    public IEnumerable<string> FindMistakes() =>
        m_Type is >= WorldTileType.CANNON_FIRE_RIGHT and <= WorldTileType.CANNON_FIRE_DOWN ? [] : [$"{m_Type} is no cannon"];

    private IEnumerator<Wait> HandleFiringLogic()
    {
        var angle = MathHelper.ToRadians(Object.Turn);
        // At turn 0 it points up. For CANNON_FIRE_RIGHT, -90 degrees, the sine is -1 and the
        // cosine nearly 0, which gives (1, 0); rounding takes away the float remainder that would
        // make the bullet drift.
        var ahead = new Vector2(-MathF.Round(MathF.Sin(angle)), MathF.Round(MathF.Cos(angle)));
        yield return Wait.Seconds(Pause);

        while (true)
        {
            m_Animator.Play("fire", anew: true);
            yield return Wait.Seconds(Fuse);

            m_Bullet.Fire(ahead);
            SoundManager.Instance.PlayCannonShot();
            yield return Wait.Seconds(Pause);
        }
    }
}

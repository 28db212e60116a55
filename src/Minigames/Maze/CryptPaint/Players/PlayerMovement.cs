using Mirewold.CryptPaint.Level;
using Mirewold.CryptPaint.Tiles;

namespace Mirewold.CryptPaint.Players;

/// <summary>Slides from wall to wall, a cell in each physics step, and paints every cell on the way.</summary>
public sealed class PlayerMovement : BaseBehaviour
{
    // From the middle of a cell the next one's wall is half a cell away.
    private const float Reach = 0.8f;

    // Seconds that a swipe waits for the slide before it to end.
    private const double Patience = 1;

    public required Body m_Rigidbody;
    public required LayerMask m_WhatIsWallMask;

    /// <summary>Units a second for each second that a physics step takes: a cell in a step of 0.02.</summary>
    public float m_Speed = 2500;

    private readonly List<MovementTypeWithTime> m_MovementQueue = [];
    private bool m_CanCollide;
    private Vector2 m_CurrentDirection = new(1, 0);
    private PlayerMovementType m_CurrentMovementType;
    private PlayerMovementType m_LastMovementType;
    private Vector2 m_LastWorldPosition;
    private Player m_Manager = null!;
    private bool m_NotMoveYet = true;

    // The other end of the teleport that he came through: it doesn't send him back while he stands on it.
    private Point? m_TargetTeleportLocalPosition;

    /// <summary>He came back to life and hasn't moved yet.</summary>
    public bool hasJustRevived { get; private set; }

    private static GameManager Game => GameManager.Instance;
    private static LevelLoader Loader => Game.levelLoader;

    private Vector2 Here => Object.Position.Flat;

    public void Configure(Player player)
    {
        m_Manager = player;
        Reset();
        m_CurrentDirection = new Vector2(1, 0);
    }

    /// <summary>Puts him in the middle of a cell.</summary>
    public void SetPosition(Vector2 position)
    {
        Object.Position = new Vector3(position, 0);
        m_LastWorldPosition = position - new Vector2(0.5f); // he may be hit before he moves
    }

    /// <summary>Slides that way, or as soon as the present slide is over.</summary>
    /// <param name="forceFirst">Before all that waits.</param>
    public void MoveDirection(PlayerMovementType direction, bool forceFirst)
    {
        if (m_NotMoveYet)
        {
            m_NotMoveYet = false;
            Game.HandleFirstSwipe();
        }

        if (hasJustRevived)
        {
            hasJustRevived = false;
            m_CanCollide = true;
        }

        if (direction != PlayerMovementType.NONE)
            m_MovementQueue.Insert(forceFirst ? 0 : m_MovementQueue.Count, new MovementTypeWithTime(direction, Run.Clock.GameTime));
        if (m_CurrentMovementType != PlayerMovementType.NONE)
            return;

        m_CurrentMovementType = m_LastMovementType = GetCurrentMovementTypeFromQueue();
        m_CurrentDirection = m_CurrentMovementType switch
        {
            PlayerMovementType.UP => new(0, 1),
            PlayerMovementType.DOWN => new(0, -1),
            PlayerMovementType.LEFT => new(-1, 0),
            PlayerMovementType.RIGHT => new(1, 0),
            _ => m_CurrentDirection,
        };
        Object.Turn = MathHelper.ToDegrees(MathF.Atan2(m_CurrentDirection.Y, m_CurrentDirection.X));
        m_Manager.m_Display.Face(m_CurrentDirection);
    }

    public void Reset()
    {
        m_MovementQueue.Clear();
        m_CurrentMovementType = PlayerMovementType.NONE;
        m_Rigidbody.Velocity = Vector2.Zero;
        m_CanCollide = false;
    }

    public void Resume()
    {
        SetPosition(m_LastWorldPosition + new Vector2(0.5f));
        Object.Turn = 0;
        hasJustRevived = true;
    }

    public void EnableCollide(bool canCollide) => m_CanCollide = canCollide;

    protected override void OnPhysicsStep()
    {
        if (m_CurrentMovementType == PlayerMovementType.NONE)
            return;

        m_Manager.m_Display.AnimateRun();
        m_Rigidbody.Velocity = m_CurrentDirection * (float)Run.Clock.PhysicsStep * m_Speed;
        if (Loader.GetWorldTileByWorldPosition(Here) is not { } tile)
            return;

        if (m_TargetTeleportLocalPosition != tile.LocalPlace)
            m_TargetTeleportLocalPosition = null;
        m_LastWorldPosition = tile.WorldLocation;
        Paint(tile);
        if (WorldTileUtils.IsTeleportTile((int)tile.Type) && m_TargetTeleportLocalPosition is null)
            Teleport(tile);
        if (Run.Physics.FirstHit(Here, Here + m_CurrentDirection * Reach, m_WhatIsWallMask) is not null)
            Land();
    }

    // Told right after the step in which they touch: the next step finds the turn in the queue, however long a frame is.
    protected override void OnContactBegin(Contact contact)
    {
        if (!m_CanCollide)
            return;

        var other = contact.Other.Object;
        switch (other.Tag)
        {
            case Tags.Shifter when other.Get<ShifterTile>() is { } shifter:
                MoveDirection(shifter.CalculateShiftDirection(m_CurrentMovementType), forceFirst: true);
                shifter.Action();
                break;
            case Tags.BigHead when other.Get<RockHeadTile>() is { isAttacking: true }:
                Die("Porcupine Fish");
                break;
            case Tags.CannonBullet or Tags.Skull or Tags.DeathZone:
                Die(other.Tag);
                break;
            case Tags.Coin:
                Logger.d("Coins Collected");
                Game.CollectCoin();
                other.Get<Coin>()?.AnimateCollected();
                break;
        }
    }

    private static void Paint(WorldTile tile)
    {
        if (!WorldTileUtils.IsFillableTile((int)tile.Type) || tile.RefGameObject?.Get<FillableTile>() is not { hasFilled: false } floor)
            return;

        floor.Fill();
        Loader.FillTileByPos(tile.LocalPlace);
    }

    private void Die(string cause)
    {
        Logger.e($"Player should be died by {cause}!");
        m_Manager.Die();
    }

    private void Teleport(WorldTile from)
    {
        var pair = Loader.GetWorldTileByType(from.Type);
        if (pair.Count < 2)
            return;

        var to = pair[0] == from ? pair[1] : pair[0];
        m_Manager.m_Display.AnimateIdle(force: false);
        SetPosition(to.Centre);
        m_Rigidbody.Velocity = Vector2.Zero;
        from.RefGameObject?.Get<TeleportTile>()?.EnterTeleport();
        to.RefGameObject?.Get<TeleportTile>()?.EnterTeleport();
        MoveDirection(m_LastMovementType, forceFirst: true);
        m_TargetTeleportLocalPosition = to.LocalPlace;
    }

    private void Land()
    {
        m_CurrentMovementType = PlayerMovementType.NONE;
        m_Manager.m_Display.AnimateIdle(force: false);
        m_Manager.m_Display.Squash(m_CurrentDirection);
        Game.ShakeCameraByDirection(m_CurrentDirection);
        SoundManager.Instance.PlayHitWall();
        if (Loader.GetWorldTileByWorldPosition(Here) is { } tile)
            SetPosition(tile.Centre);
        m_Rigidbody.Velocity = Vector2.Zero;
        Object.Turn += 90; // his feet are on the wall that he met
        AddLandingEffect(Here + m_CurrentDirection / 2, Object.Turn);
        if (m_MovementQueue.Count > 0)
            MoveDirection(PlayerMovementType.NONE, forceFirst: false);
    }

    private static void AddLandingEffect(Vector2 position, float turn)
    {
        if (ObjectPooler.Instance.GetPooledObject(Tags.LandingEffect) is not { } pooled)
            return;

        (pooled.Position, pooled.Turn) = (new Vector3(position, 0), turn);
        pooled.Shown = true;
        pooled.Get<LandingEffect>()!.Show(() => pooled.Shown = false);
    }

    private PlayerMovementType GetCurrentMovementTypeFromQueue()
    {
        while (m_MovementQueue is [var next, ..])
        {
            m_MovementQueue.RemoveAt(0);
            if (Run.Clock.GameTime - next.time <= Patience)
                return next.type;
        }

        return PlayerMovementType.NONE;
    }
}

/*
 * On contact PlayerMovement asks for the new direction, puts it at the head of its queue and calls
 * Action for picture and sound. Coming UP into SHIFTER_TOP_RIGHT goes on LEFT; coming RIGHT into
 * it goes DOWN. The arms for one exact direction must stay before those with a wildcard, which
 * would otherwise swallow them.
 */
using Mirewold.CryptPaint.Players;

namespace Mirewold.CryptPaint.Tiles;

/// <summary>A corner that turns the slide. It is closed on the two sides that its type names.</summary>
public sealed class ShifterTile : FillableTile, IChecked
{
    public required Animator m_Animator;
    public WorldTileType m_Type = WorldTileType.SHIFTER_TOP_RIGHT;

    public override void Configure()
    {
        // Covers the floor and finds the neighbours; without it Fill would tell nobody.
        base.Configure();
        m_Animator.Play("idle");
    }

    /// <summary>Where a slide goes on that comes in so.</summary>
    public PlayerMovementType CalculateShiftDirection(PlayerMovementType comingMovementType) => (m_Type, comingMovementType) switch
    {
        (WorldTileType.SHIFTER_TOP_RIGHT, PlayerMovementType.UP) or (WorldTileType.SHIFTER_DOWN_RIGHT, PlayerMovementType.DOWN) => PlayerMovementType.LEFT,
        (WorldTileType.SHIFTER_TOP_LEFT, PlayerMovementType.UP) or (WorldTileType.SHIFTER_DOWN_LEFT, PlayerMovementType.DOWN) => PlayerMovementType.RIGHT,
        (WorldTileType.SHIFTER_TOP_RIGHT or WorldTileType.SHIFTER_TOP_LEFT, _) => PlayerMovementType.DOWN,
        (WorldTileType.SHIFTER_DOWN_RIGHT or WorldTileType.SHIFTER_DOWN_LEFT, _) => PlayerMovementType.UP,
        _ => PlayerMovementType.NONE,
    };

    public void Action()
    {
        m_Animator.Play("action", anew: true);
        SoundManager.Instance.PlayShifter();
    }

    /// <summary>
    /// Relies on the four corner types being neighbours in WorldTileType.
    /// </summary>
    public IEnumerable<string> FindMistakes() =>
        m_Type is >= WorldTileType.SHIFTER_TOP_RIGHT and <= WorldTileType.SHIFTER_DOWN_LEFT ? [] : [$"{m_Type} is no corner"];
}

/*
 * Keeps the template paths in one place as constants; each text has to match the path of its
 * template exactly.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>The templates that code looks up.</summary>
public static class PathPrefabs
{
    public const string WAITING_BOX = "Wobbler2X/Prefabs/Boxs/WaitingBox";
    public const string CONFIRM_POPUP = "Wobbler2x/Prefabs/Boxs/ConfirmBox";
    public const string GOOGLE_ANALYSTIC = "Wobbler2x/Prefabs/GAv3";
    public const string INVENTORY_PANEL = "Skipstone/Prefabs/InventoryPanel";
}

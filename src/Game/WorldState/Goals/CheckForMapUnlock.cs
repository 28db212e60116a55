/*
 * Looks up, as it is enabled and not again until the next time, whether its place is among the
 * unlocked scenes; the picture's colour and the hotspot follow from that one answer.
 */
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>A map that can be used once the player has seen the place that it shows.</summary>
public sealed class CheckForMapUnlock : Component
{
    [PlaceName] public required string sceneName;
    public Color activeColor = Color.White;
    public Color inActiveColor = Color.White;

    protected override void OnEnabled()
    {
        var isUnlocked = ActivityManager.UnlockedScenes.Contains(sceneName);
        var picture = Object.Branch().Select(member => member.Get<Picture>()).FirstOrDefault(picture => picture is not null);
        picture?.colour = isUnlocked ? activeColor : inActiveColor;
        if (Object.Get<Hotspot>() is not { } hotspot)
            return;

        hotspot.Enabled = isUnlocked;
        // Uses are told apart by position alone, so their order in the list matters: the first
        // goes on, the second off. With fewer than two, or no picture, they stay as they are.
        if (isUnlocked && picture is not null && hotspot.use is [var travel, var notYet, ..])
            (travel.enabled, notYet.enabled) = (true, false);
    }
}

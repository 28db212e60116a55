using Corvane.Kindling.SpriteSystem;

namespace Corvane.Kindling.Prototyping;

/// <summary>What the players of one id can still take, as a share of what they could when they were first seen.</summary>
internal static class PlayersHealth
{
    /// <summary>None until there was some. The maximum is kept by whoever asks.</summary>
    public static float? Share(string id, bool selectedPlayerOnly, ref int maximum)
    {
        var now = 0;
        foreach (var player in PlayersGroup.list)
            if (player.id == id && (!selectedPlayerOnly || player.Object == PlayersGroup.selectedPlayer))
                now += player.Object.Get<CollisionData>()?.structuralIntegrity ?? 0;
        if (maximum == 0)
            maximum = now;
        return maximum == 0 ? null : (float)now / maximum;
    }
}

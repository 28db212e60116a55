using Corvane.Kindling.SpriteSystem;

namespace Corvane.Kindling.Prototyping;

/// <summary>What the players of one id can still take.</summary>
internal static class PlayersHealth
{
    /// <summary>None until there was some.</summary>
    /// <param name="maximum">What they could take when they were first seen, kept by whoever asks.</param>
    public static int? Sum(string id, bool selectedPlayerOnly, ref int maximum)
    {
        var now = 0;
        foreach (var player in PlayersGroup.list)
            if (player.id == id && (!selectedPlayerOnly || player.Object == PlayersGroup.selectedPlayer))
                now += player.Object.Get<CollisionData>()?.structuralIntegrity ?? 0;
        if (maximum == 0)
            maximum = now;
        return maximum == 0 ? null : now;
    }
}

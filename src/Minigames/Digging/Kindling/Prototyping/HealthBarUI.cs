namespace Corvane.Kindling.Prototyping;

/// <summary>What the players can still take.</summary>
public sealed class HealthBarUI : BarUI
{
    public string id = "Player 1";

    /// <summary>0: what they can take when they are first seen.</summary>
    public int maximum;

    public bool selectedPlayerOnly = true;

    protected override float? Fill => (float?)PlayersHealth.Sum(id, selectedPlayerOnly, ref maximum) / maximum;
}

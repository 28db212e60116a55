namespace Corvane.Kindling.Prototyping;

/// <summary>What the players can still take, of a hundred.</summary>
public sealed class StructuralIntegrityUI : NumberUI
{
    public string id = "Player 1";

    /// <summary>0: what they can take when they are first seen.</summary>
    public int maximum;

    public bool selectedPlayerOnly = true;

    public StructuralIntegrityUI() => suffix = "%";

    protected override void OnFrame()
    {
        if (PlayersHealth.Sum(id, selectedPlayerOnly, ref maximum) is { } now)
            Show(maximum < 0 ? 0 : 100 * now / maximum);
    }
}

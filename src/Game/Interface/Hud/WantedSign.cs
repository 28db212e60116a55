using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>What the story waits for glows in the open cupboard, too.</summary>
public sealed class WantedSign : Component
{
    /// <summary>Holds the things in the cupboard, each with a sign.</summary>
    public required GameObject places;

    /// <summary>Put behind the wanted one.</summary>
    public required GameObject light;

    private GameObject? lit;
    private GameObject? glow;

    /// <summary>The button to tap.</summary>
    public GameObject? Wanted => glow.Exists() && lit is { IsActive: true } ? lit : null;

    protected override void OnLateFrame()
    {
        var wanted = Run.Newest<Guide>()?.WantedItem ?? RuntimeInventory.None;
        if (wanted != RuntimeInventory.None && RuntimeInventory.Instance.Count(wanted) > 0)
            wanted = RuntimeInventory.None; // who has one needs no second
        if (wanted == RuntimeInventory.None && glow.Exists())
            glow.Destroy();
        if (wanted == RuntimeInventory.None || Wanted is not null || !places.IsActive)
            return;

        var picture = RuntimeInventory.Instance.items.Find(wanted)?.picture;
        lit = null;
        foreach (var place in places.Children)
            if (picture is not null && place.Get<Sign>()?.art == picture)
                lit = place;
        glow = lit is null ? null : light.Copy(lit);
    }
}

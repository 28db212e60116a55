namespace Lumenwise.Adventure.World;

/// <summary>Brings the player into each place. Where there is no place of the adventure, on the title or in a mini-game, he and his camera are away.</summary>
public sealed class Arrival : Component
{
    private readonly List<GameObject> away = [];

    private string at = "";
    private Vector2? point;

    /// <summary>Says by which marker he comes into the next scene; an empty name leaves it to the place.</summary>
    public void ComeInAt(string marker) => at = marker;

    /// <summary>Says where exactly he stands in the next place.</summary>
    public void ComeInAt(Vector2 place) => point = place;

    /// <summary>Lets the player go: whatever list had locked him, or had made it dark, was stopped.</summary>
    internal void Free()
    {
        if (Run.Newest<Player>() is { } player)
            foreach (var direction in Enum.GetValues<Facing>())
                player.Lock(direction, false);
        if (Run.Newest<PlayerInput>() is { } input)
            (input.canWalk, input.canUseHotspots, input.CanUseMenus) = (true, true, true);
        Run.Newest<MainCamera>()?.ClearFade();
    }

    protected override void OnEnabled() => Run.Scenes.Loaded += Arrive;
    protected override void OnDisabled() => Run.Scenes.Loaded -= Arrive;

    private void Arrive()
    {
        var marker = at;
        at = "";
        if (Run.Scenes.Current.Get<SceneSettings>() is not { } place)
        {
            PutAway(Run.Newest<Player>());
            PutAway(Run.Newest<MainCamera>());
            return;
        }

        away.ForEach(thing => thing.Shown = true);
        away.Clear();
        var save = Run.Newest<SaveSystem>();
        if (save is { IsLoading: true })
            Free();
        if (save is not { IsLoading: true, IsComingHome: false })
            BringPlayer(place, marker);
        point = null;
        if (place.music is not null)
            Run.Sound.PlayMusic(place.music);
        Run.Newest<MainCamera>()?.LookThrough(place.camera);
        place.run?.Play();
    }

    private void BringPlayer(SceneSettings place, string name)
    {
        var marker = name == "" ? place.arriveAt : place.Object.Find(name)?.Get<Marker>()
            ?? throw new ContentException($"{place.Object.Name} has no marker \"{name}\" to arrive at.");
        if ((point ?? marker?.Point) is { } there)
            Run.Newest<Player>()?.PutTo(there);
    }

    private void PutAway(Component? component)
    {
        if (component is not { Object.Shown: true })
            return;

        component.Object.Shown = false;
        away.Add(component.Object);
    }
}

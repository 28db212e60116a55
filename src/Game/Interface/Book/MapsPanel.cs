using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>The village from above: every place that the player has seen. A tap goes there.</summary>
public sealed class MapsPanel : Component
{
    // In view points. Places are measured from the middle of what is seen at first.
    private const float Margin = 110;
    private const float PinHeight = 12;
    private const float StepLength = 24;
    private const float LandRadius = 74;

    private const double RestTime = 0.6; // real seconds on a place, until it says its name
    private const float PointedScale = 1.08f;
    private const float HopScale = 1.15f;
    private const double HopTime = 0.16;

    /// <summary>A button with a picture, a name and a pin below it.</summary>
    public required GameObject mapButton;

    /// <summary>In the place of what was not found yet.</summary>
    public required GameObject sleepingLand;

    public required ScrollView scrollRect;
    public required GameObject mapsContentPanel;

    /// <summary>A step of the road that leads from place to place. It is faint where nobody has been.</summary>
    public required GameObject step;

    /// <summary>The ground below a place, by how its scene's name begins. The first that fits counts.</summary>
    public List<MapLand> lands = [];

    /// <summary>Says the names of all places. Each hops when it is its turn.</summary>
    public required TextToSpeechButton ear;

    /// <summary>The way there leads through the night: the loading screen knows the place from the story's variables.</summary>
    public required ActionList switchScene;

    private readonly List<(Button Tile, string Name)> tiles = [];
    private Button? pointedAt;
    private double pointedSince;

    protected override void OnEnabled()
    {
        InGameUI.IsMapUnlocked = false;
        var (all, maps) = (AnnouncementManager.Instance.mapInfo.FindAll(map => !map.hideMap), FindMaps());
        var upper = scrollRect.Object.Frame!.Size.Y / 2 + PinHeight;
        mapsContentPanel.Frame!.Size = new Vector2(mapsContentPanel.Frame.Size.X, Math.Max(scrollRect.Object.Frame.Size.Y, upper + Margin - all.Select(map => map.mapPosY).DefaultIfEmpty().Min()));
        foreach (var (from, to) in all.Zip(all.Skip(1)))
            Pave(from, to, upper, isKnown: maps.Contains(from) && maps.Contains(to));
        foreach (var map in all)
            if (!maps.Exists(found => found.sceneName == map.sceneName))
                sleepingLand.Copy(mapsContentPanel).Frame!.At = new Vector2(map.mapPosX, map.mapPosY - upper);
        foreach (var map in maps)
            Add(map, upper);
        scrollRect.Position = new Vector2(0, 1);
        ear.text = string.Join(TextToSpeechManager.Gap, tiles.Select(tile => tile.Name));
        TextToSpeechManager.OnRead += Hop;
        Run.Log.Write($"displayMapsCount:{maps.Count}");
    }

    protected override void OnDisabled()
    {
        TextToSpeechManager.OnRead -= Hop;
        mapsContentPanel.Clear();
        tiles.Clear();
        pointedAt = null;
    }

    // Who can't read rests on a place, and hears what it is called.
    protected override void OnFrame()
    {
        var tile = tiles.Find(tile => tile.Tile.State == WidgetState.Hover);
        if (tile.Tile != pointedAt)
        {
            Grow(pointedAt, 1);
            Grow(tile.Tile, PointedScale);
            (pointedAt, pointedSince) = (tile.Tile, Run.Clock.RealTime);
        }

        if (pointedAt is null || Run.Clock.RealTime < pointedSince + RestTime || TextToSpeechManager.Instance.IsReading)
            return;

        pointedSince = double.PositiveInfinity;
        TextToSpeechManager.Instance.ReadAloud(tile.Name);
    }

    /// <summary>One for each place, in the order in which they were found.</summary>
    private static List<MapsInfo> FindMaps() =>
    [
        .. from scene in ActivityManager.UnlockedScenes
           let map = AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == scene && !map.hideMap)
           where map is not null
           select map,
    ];

    private void Hop(string name)
    {
        if (tiles.Find(tile => tile.Name == name).Tile is not { } tile)
            return;

        tile.Object.CompleteTweens();
        tile.Object.TweenScale(HopScale, HopTime).Yoyo(2).InRealTime();
    }

    // It may just be hopping.
    private static void Grow(Button? tile, float scale)
    {
        tile?.Object.StopTweens();
        tile?.Object.TweenScale(scale, HopTime).InRealTime();
    }

    private void Pave(MapsInfo from, MapsInfo to, float upper, bool isKnown)
    {
        var (start, end) = (new Vector2(from.mapPosX, from.mapPosY - upper), new Vector2(to.mapPosX, to.mapPosY - upper));
        var length = Vector2.Distance(start, end);
        for (var way = LandRadius; way <= length - LandRadius; way += StepLength)
        {
            var dot = step.Copy(mapsContentPanel);
            dot.Frame!.At = Vector2.Lerp(start, end, way / length);
            dot.Get<Image>()!.colour = Color.White.Fade(isKnown ? 1 : 0.4f);
        }
    }

    private void Add(MapsInfo map, float upper)
    {
        var tile = mapButton.Copy(mapsContentPanel);
        tile.Frame!.At = new Vector2(map.mapPosX, map.mapPosY - upper);
        tile.Frame.Size = map.mapSize;
        tile.Find("Picture")!.Get<Image>()!.art = map.mapImage;
        if (lands.Find(land => map.sceneName.StartsWith(land.places, StringComparison.Ordinal)) is { } land)
            tile.Find("Land")!.Get<Image>()!.art = land.art;
        tiles.Add((tile.Get<Button>()!, map.mapName));
        var name = tile.Find("MapName")!;
        name.Get<Label>()!.text = map.mapName;
        name.Shown = !map.hideMapName;
        if (map.changeMapNamePos)
            name.Position = new Vector3(map.mapNamePosX, map.mapNamePosY, 0);
        tile.Find("Here")!.Shown = map.sceneName == Run.Scenes.Current.Name;
        tile.Get<Button>()!.Clicked += () => Leave(map);
    }

    private void Leave(MapsInfo map)
    {
        InGameUI.Instance.book.panel.Close();
        if (map.sceneName == Run.Scenes.Current.Name)
            return;

        Chronicle.Tell($"{Chronicle.Prefix}MapState", Run.Scenes.Current.Name, "ExitMap");
        LoadingScreenManager.Go(map, map.loadingScreenCharacterIndex, switchScene);
    }
}

/// <summary>How the ground of some places looks from above.</summary>
public sealed class MapLand
{
    /// <summary>What the names of their scenes begin with.</summary>
    public required string places;

    public required Art art;
}

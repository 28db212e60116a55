using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>The village from above: every place that the player has seen. A tap goes there.</summary>
public sealed class MapsPanel : Component
{
    // In view points. Places are measured from the middle of what is seen at first.
    private const float Margin = 110;
    private const float PinHeight = 12;

    /// <summary>A button with a picture, a name and a pin below it.</summary>
    public required GameObject mapButton;

    /// <summary>In the place of what was not found yet.</summary>
    public required GameObject sleepingLand;

    public required ScrollView scrollRect;
    public required GameObject mapsContentPanel;

    /// <summary>The way there leads through the night: the loading screen knows the place from the story's variables.</summary>
    public required ActionList switchScene;

    protected override void OnEnabled()
    {
        InGameUI.IsMapUnlocked = false;
        var (all, maps) = (AnnouncementManager.Instance.mapInfo.FindAll(map => !map.hideMap), FindMaps());
        var upper = scrollRect.Object.Frame!.Size.Y / 2 + PinHeight;
        mapsContentPanel.Frame!.Size = new Vector2(mapsContentPanel.Frame.Size.X, Math.Max(scrollRect.Object.Frame.Size.Y, upper + Margin - all.Select(map => map.mapPosY).DefaultIfEmpty().Min()));
        foreach (var map in all)
            if (!maps.Exists(found => found.sceneName == map.sceneName))
                sleepingLand.Copy(mapsContentPanel).Frame!.At = new Vector2(map.mapPosX, map.mapPosY - upper);
        foreach (var map in maps)
            Add(map, upper);
        scrollRect.Position = new Vector2(0, 1);
        Run.Log.Write($"displayMapsCount:{maps.Count}");
    }

    protected override void OnDisabled() => mapsContentPanel.Clear();

    /// <summary>One for each place, in the order in which they were found.</summary>
    private static List<MapsInfo> FindMaps() =>
    [
        .. from scene in ActivityManager.UnlockedScenes
           let map = AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == scene && !map.hideMap)
           where map is not null
           select map,
    ];

    private void Add(MapsInfo map, float upper)
    {
        var tile = mapButton.Copy(mapsContentPanel);
        tile.Frame!.At = new Vector2(map.mapPosX, map.mapPosY - upper);
        tile.Frame.Size = map.mapSize;
        tile.Find("Picture")!.Get<Image>()!.art = map.mapImage;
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
        Run.Story.LoadingScreenScene = map.loadingScreenSceneIndex;
        Run.Story.LoadingScreenCharacter = map.loadingScreenCharacterIndex;
        switchScene.Play();
    }
}

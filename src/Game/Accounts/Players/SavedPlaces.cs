using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>Each saved game shows the place where it goes on, and says what that is called: so a child finds his own without reading.</summary>
public sealed class SavedPlaces : Component
{
    /// <summary>Holds a row for each saved game.</summary>
    public required GameObject rows;

    protected override async void OnEnabled()
    {
        var (saves, shown) = (SaveSystem.Instance, rows.Children.ToArray());
        var paths = saves.Slots.ConvertAll(slot => saves.PathOf(slot.slot, saves.Profile));
        var scenes = await Run.Disk.ReadInTurn(() => paths.ConvertAll(path => SaveSystem.TryRead(path)?.Data.mainData.scene));
        foreach (var (row, scene) in shown.Zip(scenes))
        {
            if (!row.Exists() || Run.Newest<AnnouncementManager>()?.mapInfo.Find(map => map.sceneName == scene) is not { } place)
                continue;

            row.Get<Sign>()!.art = place.mapImage;
            row.Find("SlotRowEar")!.Get<TextToSpeechButton>()!.text = place.mapName;
        }
    }
}

using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldState.Messages;

/// <summary>A text that names a place of the village, or nothing. The place need not be built yet.</summary>
public sealed class PlaceNameAttribute : CheckAttribute
{
    protected override string? FindMistake(Authored field) =>
        field.Value is not string { Length: > 0 } name || Exists(name, field.Content) ? null : $"the village has no place \"{name}\"";

    internal static bool Exists(string name, Bundle content) => content.Template("activities")!.Get<ActivityManager>()!.sceneData.Exists(record => record.sceneName == name);
}

namespace Lumenwise.Game.MinigameHost;

/// <summary>A text that names a scene of a mini-game.</summary>
/// <param name="url">The field with the game's bundle.</param>
internal sealed class BundleSceneAttribute(string url) : CheckAttribute
{
    protected override string? FindMistake(Authored field) =>
        field is { Value: string scene } && AssetBundle.Open(field.Content, $"bundles/{field.Get(url)}").Read($"scenes/{scene}.json") is null
            ? $"the mini-game \"{field.Get(url)}\" has no scene \"{scene}\""
            : null;
}

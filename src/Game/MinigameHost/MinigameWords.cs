using Lumenwise.Engine.Scripts;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.MinigameHost;

/// <summary>What player scripts can say of mini-games: "game maze 2" goes straight into one, in its second version.</summary>
public static class MinigameWords
{
    public static Vocabulary WithMinigames(this Vocabulary vocabulary)
    {
        vocabulary.Add("game", Enter);
        return vocabulary;
    }

    private static IEnumerable<Func<bool>> Enter(ScriptPlayer player, Words words)
    {
        var (run, folder) = (player.Run, $"bundles/{words.TakeText("a mini-game")}");
        var version = words.AreOver ? 1 : (int)words.TakeNumber("a version");
        MinigamesManager.MinigameVersion = Enum.IsDefined((MinigamesVersion)(version - 1)) ? (MinigamesVersion)(version - 1) : throw new ScriptException($"there is no version {version}");

        // Home is where he was last.
        if (run.Scenes.Current.Get<SceneSettings>() is not null)
            run.Do(() => PersistentEngineManager.RecordPlayerDataBeforeMinigame(false));

        // Whoever is in a game already leaves it.
        run.Visit.End();
        MiniGameLoader.AssetBundle = null;
        run.Newest<MinigamesManager>()?.IsReturnToMainScene = false;

        // The hand-over scene brings the story with it, for this may be the first that the run sees.
        run.Scenes.Open(MinigamesManager.HandOverScene);
        yield return () => run.Scenes.Current.Name == MinigamesManager.HandOverScene;

        var bundle = AssetBundle.Open(run.Content, folder);
        var first = BundleCard.Read(run, bundle.Read).scene;
        MinigamesManager.Instance.Enter(bundle, first);
        yield return () => run.Scenes.Current.Name == first;
        yield return ScriptPlayer.NextFrame;
    }
}

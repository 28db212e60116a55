namespace Lumenwise.Game.MinigameHost;

/// <summary>Makes the scene in which it stands the way into a mini-game and out of it.</summary>
public sealed class LoadMinigame : Component
{
    protected override void OnEnabled()
    {
        var host = MinigamesManager.Instance;
        Run.Log.Write("Minigame loader loading scene...");
        if (host.IsReturnToMainScene)
        {
            Run.Log.Write("<= Minigame");
            host.IsReturnToMainScene = false;
            host.LoadingScreenUIActionListAsset?.Play();
            host.LoadMainGame?.Play();
            return;
        }

        if (MiniGameLoader.AssetBundle is not { } bundle)
            return; // it was opened by itself

        Run.Log.Write("=> Minigame");
        host.Enter(bundle, Run.Story.MinigameScene);
    }
}

namespace om.driftwing.minigames.inkreachphysics;

/// <summary>Leads on to the title, when all that stays for the visit is there.</summary>
public sealed class Main : Component
{
    protected override void OnFirstFrame()
    {
        GameDataManager.StartPage = StartPage.Title;
        GameDataManager.BeginOwn();
        Run.Scenes.Open("Start");
    }
}

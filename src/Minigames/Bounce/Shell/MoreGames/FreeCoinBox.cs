/*
 * Builds the list once, on the first frame: one copy of the row for each game whose coins haven't
 * been claimed yet.
 */
namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>All games that pay coins, one below the other.</summary>
public sealed class FreeCoinBox : Component
{
    public required GameObject Content;
    public required GameObject row;

    protected override void OnFirstFrame()
    {
        foreach (var app in MoreGameContext.Others().Where(static app => DataManager.GetAppState(app.PackageName) != AppInstallSate.Removed))
        {
            // The template must carry a GameElement, since the copy is asked for one without a
            // check.
            var made = row.Copy(Content);
            made.Scale = Vector3.One;
            made.Get<GameElement>()!.SetInfo(app.Name, app.Description, app.IconURL, app.Gold, app.URL, app.PackageName);
        }
    }
}

using Lumenwise.Game.Accounts.Players;

namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Pilots;

/// <summary>The list of the best pilots. Whoever wants to stand there chooses a name first. Everybody can read it: what the wheels can make tells nobody who the child is; another name might.</summary>
public sealed class LeaderboardViewController : Component
{
    private const double RowTime = 0.05;

    /// <summary>What somebody is called whose own name isn't shown.</summary>
    private const string Somebody = "A pilot";

    /// <summary>While nobody knows yet whether the others can be reached.</summary>
    public required GameObject waitingView;

    public required GameObject noInternetConectionView;
    public required GameObject setUsernameView;
    public required InputLine usernameInputField;
    public required Label errorTxt;
    public required GameObject leaderboardView;
    public required Label localUsernameTxt;
    public required Label localLevelTxt;
    public required GameObject contentTrans;
    public required GameObject leaderboardItemControlPrefab;

    private readonly List<LeaderboardItemController> listLeaderboardItemControl = [];

    private static LeaderboardManager Board => ServicesManager.Instance.LeaderboardManager;

    public void OnShow()
    {
        Show(waitingView);
        Start(Open());
    }

    [Callable]
    public void ConfirmBtn()
    {
        if (KnightNames.CanMake(usernameInputField.Text.Trim()))
            Start(TakeName(usernameInputField.Text = usernameInputField.Text.Trim()));
        else
            Refuse("Please choose a different name.");
    }

    [Callable]
    public void CloseBtn() => Object.Shown = false;

    private IEnumerator<Wait> Open()
    {
        var connection = Board.CheckConnectedInternet();
        yield return connection;
        if (!connection.Result)
            Show(noInternetConectionView);
        else if (Board.IsSetUsername() && KnightNames.CanMake(Board.Username)) // older versions took any
            yield return Start(SendAndFill());
        else
        {
            if (usernameInputField.Text == "")
                usernameInputField.Text = KnightNames.CanMake(Run.Story.ProfileName) ? Run.Story.ProfileName : KnightNames.Instance.Draw();
            Show(setUsernameView);
        }
    }

    private IEnumerator<Wait> TakeName(string name)
    {
        Show(waitingView);
        var isTaken = Board.CheckUsernameExists(name);
        yield return isTaken;
        if (isTaken.Result is not { } isThere)
            Show(noInternetConectionView);
        else if (isThere)
        {
            Show(setUsernameView);
            Refuse("Another pilot has this name.");
        }
        else
        {
            Board.Username = name;
            yield return Start(SendAndFill());
        }
    }

    // The best flight is sent each time: the last one may have been flown without a network.
    private IEnumerator<Wait> SendAndFill()
    {
        Show(waitingView);
        foreach (var row in listLeaderboardItemControl)
            row.Object.Shown = false;
        yield return Board.SetPlayerLeaderboardData();
        var reading = Board.GetPlayerLeaderboardData();
        yield return reading;
        if (reading.Result is not { Count: > 0 } rows) // the pilot himself is there by now: whoever answers so is not the board
        {
            Show(noInternetConectionView);
            yield break;
        }

        Show(leaderboardView);
        for (var i = 0; i < Math.Min(rows.Count, Board.MaxUser); i++)
        {
            yield return Wait.Seconds(RowTime);
            Add(i, rows[i]);
        }
    }

    private void Add(int number, PlayerLeaderboardData pilot)
    {
        if (number == listLeaderboardItemControl.Count)
            listLeaderboardItemControl.Add(leaderboardItemControlPrefab.Copy(contentTrans).Get<LeaderboardItemController>()!);
        var row = listLeaderboardItemControl[number];
        row.Object.Shown = true;
        var isOwn = pilot.Name == Board.Username;
        row.OnSetup(number + 1, isOwn || KnightNames.CanMake(pilot.Name) ? pilot : pilot with { Name = Somebody }); // anybody can type a rude one
        if (isOwn)
            (localUsernameTxt.text, localLevelTxt.text) = (row.usernameTxt.text, row.scoreTxt.text);
    }

    // With the next name in its line: nobody has to think one up.
    private void Refuse(string why)
    {
        (errorTxt.text, usernameInputField.Text) = (why, KnightNames.Instance.Draw());
        errorTxt.Object.Shown = true;
    }

    private void Show(GameObject view)
    {
        errorTxt.Object.Shown = false;
        foreach (var other in (GameObject[])[waitingView, noInternetConectionView, setUsernameView, leaderboardView])
            other.Shown = other == view;
    }
}

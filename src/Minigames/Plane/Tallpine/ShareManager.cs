namespace Tallpine;

/// <summary>Pages of the web on which a grown-up can tell of the game. Whoever ships it says where they are; without an address nothing opens, and no button leads there.</summary>
public sealed class ShareManager : Component
{
    /// <summary>The game's page in a store.</summary>
    public string appUrl = "";

    /// <summary>Where short messages are written.</summary>
    public string titterAddress = "";

    public string textToDisplay = "Hey Guys! Check out my score: ";
    public string tweetLanguage = "en";

    /// <summary>Where longer ones are.</summary>
    public string feedAddress = "";

    public string fbAppID = "";
    public string caption = "Check out My New Score: ";
    public string pictureUrl = "";
    public string description = "Enjoy Fun, free games! Challenge yourself or share with friends. Fun and easy to use games.";

    public string AppUrl => appUrl;

    [Callable]
    public void RateApp() => Open(appUrl);

    [Callable]
    public void TwitterShare() => Open(titterAddress, ("text", textToDisplay), ("lang", tweetLanguage));

    [Callable]
    public void FacebookShare() =>
        Open(feedAddress, ("app_id", fbAppID), ("link", appUrl), ("picture", pictureUrl), ("caption", caption), ("description", description));

    private void Open(string page, params (string Name, string Value)[] words)
    {
        if (page == "")
            return;

        var told = string.Join('&', words.Where(static word => word.Value != "").Select(static word => $"{word.Name}={Uri.EscapeDataString(word.Value)}"));
        Run.OpenPage(told == "" ? page : $"{page}?{told}");
    }
}

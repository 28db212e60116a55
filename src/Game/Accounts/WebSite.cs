namespace Lumenwise.Game.Accounts;

/// <summary>The maker's pages in the web. Without a host there are none.</summary>
public sealed class WebSite : Component
{
    /// <summary>Such as "www.example.com".</summary>
    public string host = "";

    public static string Terms => PageOf("terms-and-conditions");
    public static string Privacy => PageOf("privacy-notice/");

    private static string PageOf(string path) => Run.Current.Newest<WebSite>() is { host.Length: > 0 } site ? $"https://{site.host}/{path}" : "";
}

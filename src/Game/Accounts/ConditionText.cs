
namespace Lumenwise.Game.Accounts;

/// <summary>What a grown-up accepts: its links lead to pages of the web. Without an address they lead nowhere.</summary>
public sealed class ConditionText : Component
{
    public required Label conditionText;

    protected override void OnRelease(Touch touch)
    {
        if (conditionText.LinkAt(touch.At) is not { } link)
            return;

        Run.Log.Write($"LinkIndex:{link.Index}");
        var page = link.Id == "Terms and conditions" ? WebSite.Terms : WebSite.Privacy;
        if (page.Length > 0)
            Run.OpenPage(page);
    }
}

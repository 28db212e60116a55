namespace Lumenwise.Game.Accounts;

/// <summary>What a grown-up accepts: its links lead to pages of the web. Without an address they lead nowhere.</summary>
public sealed class ConditionText : Component
{
    public required Label conditionText;
    public string termsAddress = "";
    public string privacyAddress = "";

    protected override void OnRelease(Touch touch)
    {
        var address = conditionText.LinkAt(touch.At)?.Id switch
        {
            "Terms and conditions" => termsAddress,
            "Privacy policy" => privacyAddress,
            _ => "",
        };
        if (address.Length > 0)
            Run.OpenPage(address);
    }
}

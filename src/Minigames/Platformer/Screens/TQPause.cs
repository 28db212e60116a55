namespace Lumenwise.Platformer.Screens;

/// <summary>A rest, with the two switches for what is heard.</summary>
public class TQPause : TQGameOver
{
    public Toggle? music;
    public Toggle? sound;

    /// <summary>Does nothing if another panel has come since the finger was put on the button.</summary>
    [Callable]
    public void OnPause()
    {
        if (TQPanelAction.Current is null)
            Panel.Appear(null);
    }

    [Callable]
    public void OnSound(bool value)
    {
        TQGameSettings.instance.sound = value;
        Feel(value);
    }

    [Callable]
    public void OnMusic(bool value)
    {
        TQGameSettings.instance.music = value;
        Feel(value);
    }

    protected override void OnCreated()
    {
        if (music is not null && sound is not null)
            (music.isOn, sound.isOn) = (TQGameSettings.instance.music, TQGameSettings.instance.sound);
    }

    private static void Feel(bool isOn)
    {
        if (isOn)
            TQHapticPlugin.instance.Selected();
    }
}

/// <summary>The same on the title, with the ways to the makers for grown-ups.</summary>
public sealed class TQSettings : TQPause
{
    private const string ProductName = "Lumenwise";

    /// <summary>Only there if grown-ups can write to somebody.</summary>
    public required GameObject contact;

    /// <summary>Only there if the game has a page in a store.</summary>
    public required GameObject rate;

    [Callable]
    public void OnSettings()
    {
        contact.Shown = TQGameSettings.instance.supportEmail != "";
        rate.Shown = TQGameManager.instance.storePage != "";
        Panel.Appear(null);
    }

    [Callable]
    public void OnRateApp() => TQGameManager.instance.RateApp();

    [Callable]
    public void OnContactUs() => SendEmail(TQGameSettings.instance.supportEmail, $"Hi Vantor {ProductName}", "");

    public void SendEmail(string email, string subject, string body) =>
        Run.OpenPage($"mailto:{email}?subject={MyEscapeURL(subject)}&body={MyEscapeURL(body)}");

    private static string MyEscapeURL(string url) => Uri.EscapeDataString(url);
}

using Lumenwise.Cloud;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>Mails a picture of the game to the makers, and nothing else. For a button of a place where something is tried out.</summary>
public sealed class ShareScreenshot : Component
{
    public string screenshotName = "Testing_ScreenShot";

    [Callable]
    public void sendEMailToSingleRecipient() => Start(Send());

    private IEnumerator<Wait> Send()
    {
        var picture = Path.Combine(Run.DataFolder, screenshotName);
        Disk.Delete(picture);
        yield return Wait.FrameEnd;
        Run.TakePicture(picture);
        yield return Wait.Seconds(0.5);
        if (File.Exists(picture))
        {
            Run.Log.Write("File Found");
            yield return Mail(picture);
            yield break;
        }

        yield return Wait.Frame;
        Run.Log.Write("File not Found");
    }

    private async Task Mail(string picture)
    {
        try
        {
            await Run.Cloud.Mailer.Send($"Bug Report : {Run.Clock.Now}", "Found this bug under this sections", [picture]);
        }
        catch (CloudException refusal)
        {
            Run.Log.Write(refusal.Message);
        }
    }
}

using System.Globalization;
using System.Runtime.InteropServices;
using Lumenwise.Cloud;
using Lumenwise.Game.Accounts;
using Lumenwise.Game.Accounts.GrownUps;
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Makers;

/// <summary>A grown-up tells the makers what went wrong. A picture of the game and its log go with the mail.</summary>
public sealed class MailToDev : Component
{
    private const double Patience = 3; // real seconds that a picture may take

    public required InputLine emailInputField;
    public required InputLine MessageField;

    /// <summary>The name of a picture that was chosen.</summary>
    public required Label attachedFileNameText;

    public required Button attachScreenshotButton;

    /// <summary>Says what is missing. It goes when it is tapped, or the address changes.</summary>
    public required Button responseButton;

    public required Label responseText;
    public string noAddress = "Please type your whole e-mail address.";
    public string otherAddress = "Please type your account's e-mail address. Another one is good if it is confirmed: see “Parent e-mail”.";
    public string noMessage = "Please write what happened.";

    public string full = "This letter is full. Please send it, and write another one.";

    /// <summary>Asked before the family's photos are shown.</summary>
    public string askForPhotos = "Send one of your own photos with this letter? All that lie on this computer are shown then.";

    public required Button closeButton;
    public required GameObject AreyouSurePanel;
    public required GameObject Messagepanel;
    public required GameObject WarningPanel;

    /// <summary>Says how the mail is doing.</summary>
    public required Label warningMessage;

    public required GameObject DoneButton;

    /// <summary>The pictures to choose from.</summary>
    public required GameObject picturesPanel;

    public required GameObject pictures;
    public required GameObject pictureRow;

    /// <summary>In the place of the rows where there are none.</summary>
    public required GameObject noPictures;

    public string sending = "Your mail is on its way ...";
    public string done = "Thank you! Your mail is sent.";
    public string failed = "Your mail could not be sent. Please try again later.";

    /// <summary>As many of the newest pictures can be chosen.</summary>
    public int mostPictures = 60;

    private bool isScreenshotAttached;
    private string attachedFilePath = "";
    private string screenshotName_Game = "";
    private string reportPath = "";
    private string unsent = ""; // what was written, until it has gone: also if the form is closed meanwhile

    /// <summary>Where people keep their pictures.</summary>
    public string PicturesFolder { get; set; } = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);

    private string Address => emailInputField.Address();

    // What a child types at random is an address sooner or later, but never one that somebody here has read mails of.
    private bool IsAddress => FirebaseManager.Owner is { Length: > 0 } own ? IsIt(own) || IsIt(Run.Preferences.GetText(DelegateEmailPanel.Key)) : emailInputField.HasAddress();

    public void OpenScreen(GameObject group)
    {
        group.Shown = true;
        if (group == Messagepanel)
            MessageField.Text = "";
    }

    public void CloseScreen(GameObject group) => group.Shown = false;

    [Callable]
    public void OpenMessageScreen()
    {
        CloseScreen(AreyouSurePanel);
        MessageField.Changed = null;
        OpenScreen(Messagepanel);
        MessageField.Text = unsent;
        MessageField.Changed = text =>
        {
            unsent = text;
            Say(text.Length == MessageField.maxLength ? full : "");
        };
    }

    [Callable]
    public void sendEMailToSingleRecipient() => VerifyEmail();

    public void VerifyEmail()
    {
        var missing = !IsAddress ? FirebaseManager.Owner.Length > 0 ? otherAddress : noAddress
            : string.IsNullOrWhiteSpace(MessageField.Text) ? noMessage
            : "";
        Say(missing);
        if (missing.Length == 0)
            Start(Send());
    }

    /// <summary>The family's photos are for whoever reads the mails to the address that he has typed.</summary>
    public void OnAttachScreenshotButtonClicked() => GrownUpLock.Open(Address, askForPhotos, "Show them", ShowPictures);

    private void ShowPictures()
    {
        (Messagepanel.Shown, picturesPanel.Shown) = (false, true);
        pictures.Fill(pictureRow, FindPictures(), (row, file) =>
        {
            row.Get<Label>()!.text = file.Name;
            row.Get<Button>()!.Clicked = () => Attach(file.FullName);
        });
        noPictures.Shown = pictures.Children.Length == 0;
    }

    [Callable]
    public void CloseAll()
    {
        closeButton.Object.Shown = false;
        foreach (var group in (GameObject[])[WarningPanel, Messagepanel, AreyouSurePanel, picturesPanel])
            CloseScreen(group);
        Object.Shown = false;
    }

    /// <summary>The game's own picture is good enough.</summary>
    [Callable]
    public void ClosePictures()
    {
        Run.Log.Write("Cannot find file path");
        (Messagepanel.Shown, picturesPanel.Shown) = (true, false);
    }

    /// <summary>Writes all that the game has logged, sorted by kind. The numbers tell in which order it came.</summary>
    public void CreateReport()
    {
        var lines = AnnouncementManager.LogInfoList;
        Run.Log.Write($"Log list:{lines.Count}");
        var all = lines.Index().Select(line => (line.Item.logType, Text: $"{line.Index + 1}. {line.Item.log}\n{line.Item.stackTrace}\n")).ToList();
        var report = string.Concat(
            "Logs\n\n", Of(LogType.Log), "\nWarnings\n\n", Of(LogType.Warning), "\nError:\n\n", Of(LogType.Error), "\nOther:\n\n", Of(LogType.Assert, LogType.Exception));
        HeldFiles.Change(reportPath, () => File.WriteAllText(reportPath, report));

        string Of(params LogType[] types) => string.Concat(all.Where(line => types.Contains(line.logType)).Select(line => line.Text));
    }

    /// <summary>The makers' own time.</summary>
    public DateTime GetPacificStandardTime(DateTime time) =>
        TimeZoneInfo.ConvertTime(DateTime.SpecifyKind(time, DateTimeKind.Unspecified), Run.Clock.Zone, TimeZones.Find("Pacific Standard Time"));

    protected override void OnEnabled()
    {
        (isScreenshotAttached, attachedFileNameText.text) = (false, "");
        responseButton.Object.Shown = false;
        closeButton.Object.Shown = true;
        foreach (var group in (GameObject[])[WarningPanel, Messagepanel, picturesPanel])
            CloseScreen(group);
        OpenScreen(AreyouSurePanel);
        emailInputField.Changed = _ =>
        {
            CheckAddress();
            responseButton.Object.Shown = false;
        };
        emailInputField.Text = "";
        CheckAddress();
        closeButton.Clicked = CloseAll;
        attachScreenshotButton.Clicked = OnAttachScreenshotButtonClicked;
        responseButton.Clicked = () => responseButton.Object.Shown = false;
    }

    protected override void OnDisabled() => attachScreenshotButton.Clicked = responseButton.Clicked = null;

    private bool IsIt(string address) => Address.Equals(address, StringComparison.OrdinalIgnoreCase);

    private void Say(string text) => (responseText.text, responseButton.Object.Shown) = (text, text.Length > 0);

    // The address is never filled in: a child who taps pictures would send a mail, and a photo of the family's with it.
    private void CheckAddress() => attachScreenshotButton.isInteractive = emailInputField.isDone = IsAddress;

    private IEnumerable<FileInfo> FindPictures()
    {
        var folder = new DirectoryInfo(PicturesFolder.Length > 0 ? PicturesFolder : Run.DataFolder);
        var options = new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 3, IgnoreInaccessible = true };
        return !folder.Exists ? [] : folder.EnumerateFiles("*", options)
            .Where(file => file.Extension.ToLowerInvariant() is ".png" or ".jpg" or ".jpeg")
            .OrderByDescending(file => file.LastWriteTimeUtc)
            .Take(mostPictures);
    }

    private void Attach(string path)
    {
        (isScreenshotAttached, attachedFilePath, attachedFileNameText.text) = (true, path, Path.GetFileName(path));
        (Messagepanel.Shown, picturesPanel.Shown) = (true, false);
    }

    private IEnumerator<Wait> Send()
    {
        var stamp = Run.Clock.Now.Ticks;
        screenshotName_Game = $"screenshot_{stamp}.png";
        reportPath = Path.Combine(Run.DataFolder, $"report_{stamp}.pdf");
        var picture = isScreenshotAttached ? attachedFilePath : Path.Combine(Run.DataFolder, screenshotName_Game);
        CloseScreen(Messagepanel);
        closeButton.Object.Shown = false;
        if (!isScreenshotAttached)
        {
            Run.Log.Write($"Gamepath:{picture}");
            yield return Wait.Frame; // the game, not the form
            var latest = Run.Clock.RealTime + (Run.TakePicture(picture) ? Patience : 0);
            yield return Wait.Until(() => File.Exists(picture) || Run.Clock.RealTime >= latest);
        }

        (warningMessage.text, DoneButton.Shown) = (sending, false);
        OpenScreen(WarningPanel);
        if (!TryCreateReport() && !isScreenshotAttached)
            Disk.Delete(picture); // perhaps half of it, and it would take the room of the next save
        var sent = Mail([.. new[] { picture, reportPath }.Where(File.Exists)]);
        yield return sent;
        if (sent.Result)
            unsent = "";
        (warningMessage.text, DoneButton.Shown) = (sent.Result ? FirebaseFunctionsManager.TellOf(Run.Cloud.Settings.MailServer, done) : failed, true);
        Disk.Delete(reportPath); // the next try writes its own
        if (!isScreenshotAttached)
            Disk.Delete(picture);
        if (sent.Result)
            Chronicle.Tell($"{Chronicle.Prefix}BugReport", "BugReport", "MailSent", "none", "none");
    }

    // Where there is no room for it, the letter goes without: perhaps it says just that.
    private bool TryCreateReport()
    {
        try
        {
            CreateReport();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Disk.Delete(reportPath);
            Run.Log.Write($"No report could be written: {e.Message}", LogType.Error);
            return false;
        }
    }

    private async Task<bool> Mail(string[] files)
    {
        var time = GetPacificStandardTime(Run.Clock.Now).ToString("MM-dd-yy | HH:mm:ss", CultureInfo.InvariantCulture);
        Run.Log.Write($"DateTime:{time}");
        var text = string.Join('\n',
            $"Email ID: {Address}",
            $"Platform: {RuntimeInformation.RuntimeIdentifier}",
            $"Operation System: {Device.System}",
            $"Build Number: {CheatController.BuildNumber} {Edition.Commit}",
            $"Profile Name: {Run.Story.ProfileName}",
            $"Message: {MessageField.Text}");
        try
        {
            await Run.Cloud.Mailer.Send($"Bug Report : {time}", text, files);
            return true;
        }
        catch (CloudException refusal)
        {
            Run.Log.Write($"{refusal.Message} {refusal.InnerException?.Message}", LogType.Error);
            return false;
        }
    }
}

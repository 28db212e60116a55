using Lumenwise.Game.Accounts.GrownUps;

namespace Lumenwise.Tests.Game;

/// <summary>Somebody who has learned forms elsewhere, and reads her mail on another screen.</summary>
public sealed class GrandmotherTests : IDisposable
{
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    [Theory]
    [InlineData("as it is", true)]
    [InlineData("as it is", false)]
    [InlineData("caps lock", true)]
    [InlineData("first letter", true)]
    [InlineData("wide", true)]
    [InlineData("Persian digits", true)]
    [InlineData("blank before the number", true)]
    [InlineData("caps lock", false)]
    [InlineData("first letter", false)]
    [InlineData("wide", false)]
    [InlineData("Persian digits", false)]
    [InlineData("blank before the number", false)]
    public void The_mailed_key_is_taken_as_people_type_it(string how, bool isNew)
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        if (isNew)
        {
            tablet.Enter(Household.Mail);
            tablet.Get<Toggle>("Conditions").IsOn = true;
            tablet.Get<InputLine>("SignInKey").Text = As(how, family.Key());
            tablet.Press("NewAccount");
            tablet.Advance(3);
            Assert.True(tablet.IsSignedIn(), tablet.Get<Label>("SignInAnswer").text);
            return;
        }

        tablet.SignUp(family);
        using var laptop = family.Start("laptop", isOnTitle: true);
        laptop.Enter(Household.Mail);
        laptop.Get<InputLine>("SignInKey").Text = As(how, family.Key());
        laptop.Press("SignInButton");
        laptop.Advance(2);
        Assert.NotEqual("Invalid Password", laptop.Get<Label>("SignInAnswer").text);
    }

    /// <summary>She has taken the key of another mail. When she finds the right one it is refused, too.</summary>
    [Fact]
    public void Who_has_tried_too_often_is_told_what_helps()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        tablet.SignUp(family);
        var key = family.Key();
        using var laptop = family.Start("laptop", isOnTitle: true);
        laptop.Enter(Household.Mail);
        for (var i = 0; i < 10; i++)
            Assert.Equal("Invalid Password", Try("garden42"));
        Assert.Contains("Too many tries", Try(key));

        string Try(string typed)
        {
            laptop.Get<InputLine>("SignInKey").Text = typed;
            laptop.Press("SignInButton");
            laptop.Until(() => !laptop.Is(() => FirebaseManager.IsBusy));
            return laptop.Get<Label>("SignInAnswer").text!;
        }
    }

    /// <summary>Her mail is on the same computer: she closes the game, writes the key down, and starts the game again. And again.</summary>
    [Fact]
    public void Who_closes_the_game_to_read_the_mail_gets_an_account()
    {
        var (note, said) = ("", "");
        for (var i = 0; i < 3; i++)
        {
            using var computer = family.Start("computer", isOnTitle: true);
            if (i == 0)
                computer.Join("Ann");
            computer.Enter(Household.Mail);
            if (note.Length > 0)
            {
                computer.Get<Toggle>("Conditions").IsOn = true;
                computer.Get<InputLine>("SignInKey").Text = note;
                computer.Press("NewAccount");
                said += $" [{computer.Get<Label>("SignInAnswer").text}]";
                computer.Advance(3);
                if (computer.IsSignedIn())
                    return;

            }

            note = family.Key();
        }

        Assert.Fail("She has tried three times, each time with the key of the newest mail that she knew:" + said);
    }

    /// <summary>"Please keep this mail. You need the key whenever you sign in", says the mail for the parent's address, too, and it is the newest.</summary>
    [Fact]
    public void Only_the_accounts_own_mail_says_that_it_opens_the_account()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        tablet.SignUp(family);
        tablet.Do(() => tablet.Root.Find("GrownUpsMenu")!.Shown = true);
        tablet.Press("ParentMailButton");
        tablet.Get<InputLine>("ParentMailForm/MailAndKey/KeyMail").Text = Household.Mail;
        tablet.Press("ParentMailForm/MailAndKey/SendKey");
        tablet.Advance(1);
        var newest = File.ReadAllText(family.Files("cloud/outbox").MaxBy(File.GetLastWriteTimeUtc)!);
        Assert.Equal(2, family.Files("cloud/outbox").Length);
        Assert.DoesNotContain("You need the key whenever you sign in", newest);
    }

    /// <summary>She types her address, presses Enter, types the key, and presses Enter. Nor does a capital make another address of it.</summary>
    [Fact]
    public void An_address_is_proved_without_a_mouse()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Do(() => tablet.Root.Find("GrownUpsMenu")!.Shown = true);
        tablet.Press("ParentMailButton");
        var line = tablet.Get<InputLine>("ParentMailForm/MailAndKey/KeyMail");
        tablet.Do(line.Write);
        Type("Gran@home.example");
        tablet.Until(() => family.Files("cloud/outbox").Length == 1);
        line.Text = "gran@home.example";
        Type(family.Key());
        Assert.Equal("gran@home.example", tablet.Preferences.GetText("DelegateEmailAddress"));

        void Type(string text)
        {
            foreach (var letter in text)
                tablet.Take(new TypeEvent(letter));
            tablet.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Enter, IsDown: true));
            tablet.Take(new KeyEvent(Microsoft.Xna.Framework.Input.Keys.Enter, IsDown: false));
            tablet.Advance(0.5);
        }
    }

    /// <summary>A child has tapped on, wherever a bin was. Now the game wants a key, and he calls her: this is the first screen that she sees.</summary>
    [Fact]
    public void The_lock_says_what_it_opens()
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        tablet.SignUp(family);
        tablet.Do(() => tablet.Root.Find("DeleteAccount")!.Shown = true);
        tablet.Press("DeleteYes");
        tablet.Press("DeleteNow");
        tablet.Advance(0.5);
        var said = string.Join(" | ", tablet.Root.Find("GrownUpLock")!.FindAll<Label>().Where(label => label.Object.IsActive).Select(label => label.text));
        Assert.Matches("(?i)delete|gone", said);
    }

    /// <summary>She has typed the key to take somebody out, and is called to the door. The book stays open. Half an hour later a child says yes to a stranger's letter, and nobody asks for a key.</summary>
    [Fact]
    public void The_lock_closes_when_she_has_gone()
    {
        using var tablet = family.Start("tablet");
        tablet.SignUp(family);
        tablet.Do(() => tablet.Root.Find("AdventuresMenu")!.Shown = true);
        tablet.Advance(0.5);
        var opened = 0;
        tablet.Do(() => GrownUpLock.Open(Household.Mail, "Take her out?", "Take out", () => opened++));
        tablet.Unlock(family);
        Assert.Equal(1, opened);
        tablet.Advance(30 * 60);
        tablet.Do(() => GrownUpLock.Open(Household.Mail, "Take her out?", "Take out", () => opened++));
        Assert.Equal(1, opened);
    }

    /// <summary>She has pressed "New account", and reads that she should keep the key. That is all, then; she closes the form. The line takes two seconds.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // nobody has played yet
    public void Who_closes_the_form_when_it_sounds_done_has_an_account_or_hears_that_she_has_none(bool hasChild)
    {
        using (var tablet = family.Start("tablet", isOnTitle: true))
        {
            if (hasChild)
                tablet.Join("Ann");
            tablet.Enter(Household.Mail);
            tablet.Get<Toggle>("Conditions").IsOn = true;
            tablet.Get<InputLine>("SignInKey").Text = family.Key();
            tablet.Cloud.Connection.Delay(1, "signUp", TimeSpan.FromSeconds(2));
            tablet.Press("NewAccount");
            tablet.Advance(1);
            Assert.StartsWith("Processing registration", tablet.Get<Label>("SignInAnswer").text);
            tablet.Call("CloseSignIn.Button.Click");
            tablet.Advance(10);
            Assert.Single(family.Files("cloud/accounts"), file => !file.EndsWith("secret", StringComparison.Ordinal) && File.ReadAllText(file).Contains(Household.Mail));
        }

        using var next = family.Start("tablet", isOnTitle: true);
        next.Advance(10);
        Assert.Equal(hasChild, next.IsSignedIn()); // else it is complete with the first child
        Assert.True(next.Is(() => FirebaseManager.UserName == Household.Mail), "Her account is there, and empty. Nothing here knows of it.");
    }

    private static string As(string how, string key) => how switch
    {
        "as it is" => key,
        "caps lock" => key.ToUpperInvariant(),
        "first letter" => char.ToUpperInvariant(key[0]) + key[1..],
        "wide" => string.Concat(key.Select(letter => (char)(letter - '!' + '\uFF01'))),
        "Persian digits" => string.Concat(key.Select(letter => char.IsDigit(letter) ? (char)(letter - '0' + '\u06F0') : letter)),
        _ => $"{key[..^2]} {key[^2..]}",
    };
}

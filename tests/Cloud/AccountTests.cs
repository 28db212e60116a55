/*
 * Plays sign-up, sign-in, renewal, forgotten keys and deletion against a TestCloud, through the
 * Accounts of one or more devices. Tests with Clouds run once for each kind of cloud that is
 * there, the others on the default one. Players have the key garden42 unless a test gives another,
 * and tests move cloud.Time instead of waiting. Refusals come as CloudException: Fails compares
 * its Error, the number for the game, and a few tests compare its Word instead.
 */
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

public sealed class AccountTests
{
    [Theory, Clouds]
    public async Task Signs_in_with_the_key_and_no_other(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (accounts, mail) = (cloud.Device.Accounts, TestCloud.NewMail("Ann"));
        Assert.False(await accounts.Exists(mail));

        // Register leaves the device signed in, and Mail then holds the address in lower case,
        // however it was written.
        await TestCloud.Register(cloud.Device, mail);
        Assert.Equal(mail.ToLowerInvariant(), accounts.Mail);
        Assert.True(await accounts.Exists(mail));

        accounts.SignOut();
        Assert.Null(accounts.Mail);
        await accounts.SignIn(mail, "garden42");
        Assert.Equal(mail.ToLowerInvariant(), accounts.Mail);
    }

    [Theory, Clouds]
    public async Task Says_what_is_wrong_by_the_numbers_that_the_game_knows(string kind)
    {
        using var cloud = new TestCloud(kind);
        var (accounts, mail) = (cloud.Device.Accounts, TestCloud.NewMail());
        await TestCloud.Register(cloud.Device, mail);

        await Fails(AuthError.CredentialAlreadyInUse, () => accounts.Create(mail, "garden42"));
        await Fails(AuthError.Failure, () => accounts.Create(TestCloud.NewMail(), "short"));
        await Fails(AuthError.InvalidEmail, () => accounts.Create("nowhere", "garden42"));
        await Fails(AuthError.InvalidEmail, () => accounts.Exists("nowhere"));
        await Fails(AuthError.WrongPassword, () => accounts.SignIn(mail, "garden43"));
        await Fails(AuthError.UserNotFound, () => accounts.SignIn(TestCloud.NewMail(), "garden42"));
        await Fails(AuthError.UserNotFound, () => accounts.SendResetMail(TestCloud.NewMail()));
        await Fails(AuthError.MissingEmail, () => accounts.SignIn("", "garden42"));
        await Fails(AuthError.MissingPassword, () => accounts.SignIn(mail, ""));
        // After nine refusals the device is still signed in as before: a failed call, even a
        // failed sign-in, leaves the old one in place.
        Assert.Equal(mail, accounts.Mail);
    }

    [Theory, Clouds]
    public async Task Deletes_an_account_for_good(string kind)
    {
        using var cloud = new TestCloud(kind);
        var player = await cloud.NewPlayer();
        // Read before the deletion, as Mail is null afterwards.
        var mail = player.Accounts.Mail!;

        await Fails(AuthError.WrongPassword, () => player.Accounts.Reauthenticate("garden43"));
        await player.Accounts.Reauthenticate("garden42");
        await player.Accounts.Delete();

        Assert.Null(player.Accounts.Mail);
        await Fails(AuthError.UserNotFound, () => player.Accounts.SignIn(mail, "garden42"));
        // The address is free again and takes another key than before, so nothing of the old
        // account stands in the way.
        await TestCloud.Register(player, mail, "meadow17");
    }

    [Theory, Clouds]
    public void A_sign_in_that_has_run_out_renews_itself_once_for_all_who_ask(string kind) => Frames.Play(async () =>
    {
        using var cloud = new TestCloud(kind);
        var player = await cloud.NewPlayer();
        var renewals = 0;
        player.Connection.Called += call => renewals += call.EndsWith("/token") ? 1 : 0;

        // Two hours outlast the sign-in, and then ten reads start together. They have to share one
        // renewal; if each renewed for itself, the count would be 10.
        cloud.Time.Advance(TimeSpan.FromHours(2));
        var own = player.Documents.Collection("players").Document(player.Accounts.Mail!);
        await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => player.Documents.Get(own)));

        Assert.Equal(1, renewals);
    });

    /// <summary>Else a stranger would read the letters that wait there for a family, and see who has written them.</summary>
    [Fact]
    public async Task Nobody_makes_an_account_for_an_address_whose_mail_he_has_not_read()
    {
        using var cloud = new TestCloud();
        var (device, mail) = (cloud.Device, TestCloud.NewMail());
        await Fails(AuthError.Failure, () => device.Accounts.Create(mail, "garden42"));
        await TestCloud.Register(cloud.NewDevice(), TestCloud.NewMail("eve"));
        // Another device has read the mail for another address by now, which opens nothing for
        // this one.
        await Fails(AuthError.Failure, () => device.Accounts.Create(mail, "garden42"));
        Assert.False(await device.Accounts.Exists(mail));
    }

    [Fact]
    public async Task Nobody_tries_all_keys_one_after_the_other()
    {
        using var cloud = new TestCloud();
        var mail = (await cloud.NewPlayer()).Accounts.Mail!;
        // Two rounds make 18 wrong keys, yet none is refused for their number, as the right key
        // after each nine sets the count back. The keys tried end in two equal digits, so garden42
        // is never among them.
        for (var round = 0; round < 2; round++)
        {
            for (var tries = 0; tries < 9; tries++)
                await Fails(AuthError.WrongPassword, () => cloud.Device.Accounts.SignIn(mail, $"garden{tries}{tries}"));
            await cloud.Device.Accounts.SignIn(mail, "garden42"); // he has slept badly
        }

        // The tenth wrong key in a row still gets WrongPassword; after it even the right key is
        // refused, until the rest is over.
        for (var tries = 0; tries < 10; tries++)
            await Fails(AuthError.WrongPassword, () => cloud.Device.Accounts.SignIn(mail, $"garden{tries}{tries}"));
        await Rests();
        cloud.Time.Advance(TimeSpan.FromMinutes(6));
        await cloud.Device.Accounts.SignIn(mail, "garden42");

        // Whoever is patient waits longer each time. The owner needn't.
        for (var tries = 0; tries < 10; tries++)
            await Fails(AuthError.WrongPassword, () => cloud.Device.Accounts.SignIn(mail, $"garden{tries}{tries}"));
        // Six minutes were enough the first time and aren't now, although the owner has signed in
        // between: that doesn't make the next rest short again.
        cloud.Time.Advance(TimeSpan.FromMinutes(6));
        await Rests();
        // A mailed key gets in during the rest. Its second use shows that it has become the
        // account's key and that the rest is over.
        await cloud.Device.Accounts.SendResetMail(mail);
        await cloud.Device.Accounts.SignIn(mail, MailedKey(cloud));
        await cloud.Device.Accounts.SignIn(mail, MailedKey(cloud));

        async Task Rests() => Assert.Equal("TOO_MANY_ATTEMPTS_TRY_LATER", (await Assert.ThrowsAsync<CloudException>(() => cloud.Device.Accounts.SignIn(mail, "garden42"))).Word);
    }

    [Fact]
    public async Task Whoever_asks_for_new_keys_takes_none_from_their_owner()
    {
        using var cloud = new TestCloud();
        var (accounts, mail) = (cloud.Device.Accounts, (await cloud.NewPlayer()).Accounts.Mail!);
        await accounts.SendResetMail(mail);
        var key = MailedKey(cloud);
        // Together with the first, three mails go out in a row and the fourth is refused. The
        // first key must outlive the later mails, else anybody could spoil it by asking again.
        for (var more = 0; more < 2; more++)
            await accounts.SendResetMail(mail);
        await Fails(AuthError.Failure, () => accounts.SendResetMail(mail));
        await accounts.SignIn(mail, key);

        // The sign-in with a mailed key makes room for another mail at once, with no time gone by
        // since the refusal.
        await accounts.SendResetMail(mail);
        var late = MailedKey(cloud);
        // After 61 minutes a mailed key that nobody has used is worth nothing. The one used before
        // is the account's own by now, and stays.
        cloud.Time.Advance(TimeSpan.FromMinutes(61));
        await Fails(AuthError.WrongPassword, () => accounts.SignIn(mail, late));
        await accounts.SignIn(mail, key);
    }

    [Fact]
    public async Task A_mailed_key_takes_the_place_of_a_forgotten_one()
    {
        using var cloud = new TestCloud();
        var player = await cloud.NewPlayer();
        var (accounts, mail) = (cloud.Device.Accounts, player.Accounts.Mail!);

        await accounts.SendResetMail(mail);
        var key = MailedKey(cloud);
        await accounts.SignIn(mail, "garden42"); // whoever asked for the mail need not be the owner
        await accounts.SignIn(mail, key);

        // The first use put the mailed key in the old one's place: it works again, the old one
        // doesn't, and the player who signed in with the old one can no longer delete the account.
        await accounts.SignIn(mail, key);
        await Fails(AuthError.WrongPassword, () => accounts.SignIn(mail, "garden42"));
        Assert.Equal("TOKEN_EXPIRED", (await Assert.ThrowsAsync<CloudException>(() => player.Accounts.Delete())).Word);
    }

    /// <summary>The game is still open there, and a grown-up has a key mailed for its lock.</summary>
    [Fact]
    public async Task Mails_leave_also_where_the_account_has_a_new_key_since()
    {
        using var cloud = new TestCloud();
        var player = await cloud.NewPlayer();
        var mail = player.Accounts.Mail!;
        await cloud.Device.Accounts.SendResetMail(mail);
        await cloud.Device.Accounts.SignIn(mail, MailedKey(cloud));

        // The player's sign-in has run out by now, and the key it was made with is no longer the
        // account's. The mail has to leave all the same.
        cloud.Time.Advance(TimeSpan.FromHours(2));
        await player.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = "SecretKeyForExistingUser", ["mailID"] = mail, ["sKey"] = "acorn42" });
        Assert.Contains("acorn42", cloud.LastMail());
    }

    [Fact]
    public async Task No_key_can_be_read_from_what_is_kept()
    {
        using var cloud = new TestCloud();
        await cloud.NewPlayer();

        foreach (var file in Directory.GetFiles(cloud.Folder, "*", SearchOption.AllDirectories).Where(file => !file.Contains("outbox")))
            Assert.DoesNotContain("garden42", File.ReadAllText(file));
        // Binary 111 000 000 is 700 in octal: the owner may do everything, group and others
        // nothing. Windows has no such modes, and asking for them throws there.
        if (!OperatingSystem.IsWindows())
            Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(Path.Combine(cloud.Folder, "cloud")));
    }

    /// <summary>
    /// Takes the first line of the newest mail that is indented by four spaces, and throws if there
    /// is none. Only the newest mail counts, so a key has to be read before the next mail goes out.
    /// </summary>
    private static string MailedKey(TestCloud cloud) => cloud.LastMail().Split('\n').First(line => line.StartsWith("    ", StringComparison.Ordinal)).Trim();

    /// <summary>
    /// ThrowsAsync wants CloudException itself, so any other exception fails the test, as does a
    /// call that succeeds.
    /// </summary>
    private static async Task Fails(AuthError error, Func<Task> call) =>
        Assert.Equal(error, (await Assert.ThrowsAsync<CloudException>(call)).Error);
}

/*
 * Checks on a simulated household that notes on a child's play leave a device only between a
 * grown-up's consent and the deletion of the account. Devices started from one Household share its
 * account, so each test is a chain: a tablet signs up, a laptop deletes the account, and the
 * tablet is started again to see what it does then. Play causes one note and gives it time to
 * leave. The first test counts attempted calls, which Listen gathers in sent; the others look at
 * what has arrived.
 */
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

/// <summary>The journal is the most delicate of all that the game knows: what a child can't do yet.</summary>
public sealed class ConsentTests : IDisposable
{
    private readonly Household family = new();
    /// <summary>
    /// Calls that Listen has seen, from whichever device made them. It has to be cleared before a
    /// phase that must stay silent, or calls from an earlier phase would fail it.
    /// </summary>
    private readonly List<string> sent = [];

    public void Dispose() => family.Dispose();

    [Fact]
    public void No_note_leaves_the_house_without_an_account_that_a_grown_up_has_agreed_to()
    {
        // Listen recognises the log by the word "journal" in this address. If only one of the two
        // changed, the Empty checks would pass without testing anything, and NotEmpty alone would
        // notice.
        foreach (var device in new[] { "tablet", "laptop" })
            family.Set(device, """{ "eventLog": "https://notes.invalid/journal" }""");
        using (var tablet = family.Start("tablet", Listen))
        {
            tablet.Join("Ann");
            tablet.Learn(Spells.The);
            Play(tablet);
            tablet.Do(() => FirebaseFunctionsManager.SendMailForRegistration(Household.Mail)); // it is typed, and nobody has agreed
            Play(tablet);
            Assert.Empty(sent);

            tablet.SignUp(family);
            Play(tablet);
            Assert.NotEmpty(sent);
        }

        // The account is deleted elsewhere. From then on nothing is said here, either.
        using (var laptop = family.Start("laptop", Listen))
        {
            laptop.SignIn(family.Key());
            Assert.True(laptop.DeleteAccount());
            sent.Clear();
            Play(laptop);
            Assert.Empty(sent);
        }

        using (var tablet = family.Start("tablet", Listen))
        {
            // Whatever the restarted tablet sends by itself happens before the Clear, so that only
            // the note from Play is judged.
            tablet.Advance(2);
            sent.Clear();
            Play(tablet);
            Assert.Empty(sent);
        }
    }

    [Fact]
    public void An_address_stands_on_notes_from_when_somebody_has_agreed_until_its_account_is_gone()
    {
        using (var tablet = family.Start("tablet"))
        {
            tablet.Join("Ann");
            tablet.Do(() => FirebaseFunctionsManager.SendMailForRegistration("neighbour@next.example"));
            Play(tablet);
            Assert.Equal("", Last());
            tablet.SignUp(family);
            tablet.Do(() => tablet.Preferences.Set("DelegateEmailAddress", "dad@home.example"));
            Play(tablet);
            Assert.Equal($"{Household.Mail}dad@home.example", Last());
        }

        using (var laptop = family.Start("laptop"))
        {
            laptop.SignIn(family.Key());
            Assert.True(laptop.DeleteAccount());
        }

        using (var tablet = family.Start("tablet"))
        {
            tablet.Advance(2);
            Play(tablet);
            Assert.Equal("", Last());
        }

        // The two addresses are joined without a separator, so an empty result means that neither
        // is on the newest note.
        string Last() => family.Events()[^1] is var note ? $"{note["emailID"]}{note["delegateEmailID"]}" : "";
    }

    /// <summary>As when its server is called for the first time in a while.</summary>
    [Fact]
    public void What_is_on_its_way_to_the_log_is_gone_with_the_account()
    {
        using var tablet = family.Start("tablet");
        tablet.Join("Wilhelmina");
        tablet.Learn(Spells.The);
        tablet.SignUp(family);

        // One call to the log takes two seconds, so the note told next is still under way when the
        // deletion begins. The four seconds at the end outlast that delay, which gives a late note
        // its chance to arrive.
        tablet.Cloud.Connection.Delay(1, "eventLog", TimeSpan.FromSeconds(2));
        tablet.Do(() => Chronicle.Tell("Garden", "Well", "Clicked"));
        tablet.Cloud.Connection.Called += call =>
        {
            if (call.EndsWith("accounts:delete"))
                Chronicle.Tell("Garden", "Well", "Clicked"); // he plays on while his account goes
        };
        Assert.True(tablet.DeleteAccount());
        tablet.Advance(4);

        Assert.DoesNotContain(family.Files("cloud").Where(file => !file.Contains("outbox")), file => File.ReadAllText(file) is var text && (text.Contains(Household.Mail) || text.Contains("Wilhelmina")));
    }

    private static void Play(Run run)
    {
        run.Do(() => Chronicle.Tell("Garden", "Well", "Clicked"));
        run.Advance(0.5);
    }

    private void Listen(Connection connection)
    {
        // A failing call still raises Called, so sent counts attempts and not deliveries.
        connection.Fail(int.MaxValue, "journal"); // it is nowhere
        connection.Called += call =>
        {
            if (call.Contains("journal"))
                sent.Add(call);
        };
    }
}

/*
 * Asks for a second sign-in mail that arrives, fails or is cut off, and checks which of the two
 * keys then signs the family in.
 */
namespace Lumenwise.Tests.Game;

public sealed class LateMailTests : IDisposable
{
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>The mail takes longer than the form's button to send another one.</summary>
    [Theory]
    [InlineData("left")]
    [InlineData("could not be sent")]
    [InlineData("left, and nobody knows")]
    public void Whoever_has_the_key_of_an_earlier_mail_gets_on(string second)
    {
        using var tablet = family.Start("tablet", isOnTitle: true);
        tablet.Join("Ann");
        tablet.Enter(Household.Mail);
        var first = family.Key();
        tablet.Advance(11);
        if (second == "could not be sent")
            tablet.Cloud.Connection.Fail(1, "sendMail");
        if (second == "left, and nobody knows")
            tablet.Cloud.Connection.CutOff(1, "sendMail");
        tablet.Press("SendNewKey");

        tablet.Get<Toggle>("Conditions").IsOn = true;
        if (second == "left")
        {
            // An outdated key and an invented one get different answers, and neither ends the
            // attempt: the right key is accepted afterwards.
            Assert.EndsWith("Please take the key from the newest mail.", Type(first));
            Assert.Equal("Entered secret key is invalid", Type("garden42x"));
        }

        // The first key loses its worth only when the second mail is known to have left. In the
        // other two cases it may be the only one the parent has.
        Type(second == "left" ? family.Key() : first);
        tablet.Until(tablet.IsSignedIn);

        string Type(string key)
        {
            tablet.Get<InputLine>("SignInKey").Text = key;
            tablet.Press("NewAccount");
            return tablet.Get<Label>("SignInAnswer").text!;
        }
    }
}

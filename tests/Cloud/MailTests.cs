/*
 * Sends one bug report with an attachment in both ways that a mailer has, and checks the result
 * with the same method. Without mail settings the report is read back from the newest file in the
 * outbox; with them a MailServer in the test takes it. Check works on the parsed mail, so both
 * ways must yield the same subject, text and file.
 */
using System.Text;
using MimeKit;

namespace Lumenwise.Tests.Cloud;

public sealed class MailTests
{
    [Fact]
    public async Task Without_a_server_a_mail_is_kept_as_a_file()
    {
        using var cloud = new TestCloud();
        await Send(cloud);
        using var mail = MimeMessage.Load(new MemoryStream(Encoding.UTF8.GetBytes(cloud.LastMail())));
        Check(mail);
    }

    [Fact]
    public async Task Goes_to_the_server_of_the_settings()
    {
        // The server has to come first, because its port goes into the settings.
        using var server = new MailServer();
        using var cloud = new TestCloud(values:
        [
            ("mailServer", "127.0.0.1"), ("mailPort", $"{server.Port}"),
            ("mailUser", "game"), ("mailPassword", "pass"), ("mailRecipient", "makers@example.com"),
        ]);

        await Send(cloud);

        var (commands, mail) = await server.Take();
        // PLAIN sends a zero byte, the user, another zero byte and the password, all in one Base64
        // word.
        Assert.Contains($"AUTH PLAIN {Convert.ToBase64String("\0game\0pass"u8)}", commands);
        Assert.Contains(commands, command => command.StartsWith("RCPT TO:<makers@example.com>"));
        Check(mail);
    }

    private static Task Send(TestCloud cloud)
    {
        var report = Path.Combine(cloud.Folder, "report_1.pdf");
        File.WriteAllText(report, "Logs\n\n");
        return cloud.Device.Mailer.Send("Bug Report : 12-20-26 | 06:35:21", "Message: it is dark\n", [report]);
    }

    private static void Check(MimeMessage mail)
    {
        Assert.Equal("Bug Report : 12-20-26 | 06:35:21", mail.Subject);
        Assert.Equal("Message: it is dark", mail.TextBody!.Trim());
        var report = Assert.IsType<MimePart>(Assert.Single(mail.Attachments));
        Assert.Equal(("report_1.pdf", "application/octet-stream"), (report.FileName, report.ContentType.MimeType));
        Assert.NotNull(report.ContentDisposition?.ModificationDate);
        using var text = new MemoryStream();
        report.Content!.DecodeTo(text);
        // Compared byte by byte after decoding: the two line ends must not have become "\r\n" on
        // the way.
        Assert.Equal("Logs\n\n"u8, text.ToArray());
    }
}

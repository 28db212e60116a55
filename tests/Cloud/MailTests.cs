using System.Net;
using System.Net.Sockets;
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
        Check(Encoding.UTF8.GetBytes(cloud.LastMail()));
    }

    [Fact]
    public async Task Goes_to_the_server_of_the_settings()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var taking = Task.Run(() => Take(server));
        using var cloud = new TestCloud(values:
        [
            ("mailServer", "127.0.0.1"), ("mailPort", $"{((IPEndPoint)server.LocalEndpoint).Port}"),
            ("mailUser", "game"), ("mailPassword", "pass"), ("mailRecipient", "makers@example.com"),
        ]);

        await Send(cloud);

        var (commands, mail) = await taking;
        Assert.Contains($"AUTH PLAIN {Convert.ToBase64String("\0game\0pass"u8)}", commands);
        Assert.Contains(commands, command => command.StartsWith("RCPT TO:<makers@example.com>"));
        Check(Encoding.UTF8.GetBytes(mail));
    }

    private static Task Send(TestCloud cloud)
    {
        var report = Path.Combine(cloud.Folder, "report_1.pdf");
        File.WriteAllText(report, "Logs\n\n");
        return cloud.Device.Mailer.Send("Bug Report : 12-20-26 | 06:35:21", "Message: it is dark\n", [report]);
    }

    private static void Check(byte[] content)
    {
        using var mail = MimeMessage.Load(new MemoryStream(content));
        Assert.Equal("Bug Report : 12-20-26 | 06:35:21", mail.Subject);
        Assert.Equal("Message: it is dark", mail.TextBody!.Trim());
        var report = Assert.IsType<MimePart>(Assert.Single(mail.Attachments));
        Assert.Equal(("report_1.pdf", "application/octet-stream"), (report.FileName, report.ContentType.MimeType));
        Assert.NotNull(report.ContentDisposition?.ModificationDate);
        using var text = new MemoryStream();
        report.Content!.DecodeTo(text);
        Assert.Equal("Logs\n\n"u8, text.ToArray());
    }

    // As much of a mail server as one mail needs.
    private static async Task<(List<string> Commands, string Mail)> Take(TcpListener server)
    {
        using var caller = await server.AcceptTcpClientAsync();
        using var reader = new StreamReader(caller.GetStream());
        await using var writer = new StreamWriter(caller.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
        var commands = new List<string>();
        var mail = new StringBuilder();
        await writer.WriteLineAsync("220 ready");
        while (await reader.ReadLineAsync() is { } command)
        {
            commands.Add(command);
            await writer.WriteLineAsync(command.Split(' ')[0] switch
            {
                "EHLO" => "250-here\r\n250 AUTH PLAIN",
                "AUTH" => "235 welcome",
                "DATA" => "354 go on",
                _ => "250 ok",
            });
            if (command == "DATA")
            {
                while (await reader.ReadLineAsync() is { } line and not ".")
                    mail.AppendLine(line);
                await writer.WriteLineAsync("250 taken");
            }

            if (command == "QUIT")
                break;
        }

        return (commands, mail.ToString());
    }
}

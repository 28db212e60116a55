using MimeKit;

namespace Lumenwise.Cloud.Local;

/// <summary>Mails as files, in the order in which they were sent. Any mail program and any editor shows them.</summary>
internal sealed class Outbox(LocalFolder folder, TimeProvider time)
{
    public const string Sender = "game@lumenwise.invalid";

    public void Put(string mail, Letter letter)
    {
        var body = new BodyBuilder { TextBody = letter.Text, HtmlBody = letter.Html };
        using var message = new MimeMessage([MailboxAddress.Parse(Sender)], [MailboxAddress.Parse(mail)], letter.Subject, body.ToMessageBody());
        message.Date = time.GetUtcNow();
        Put(message);
    }

    /// <summary>For those who are not in the folder yet.</summary>
    public async Task Put(MimeMessage mail, CancellationToken cancel)
    {
        using (await folder.Enter(cancel))
            Put(mail);
    }

    public string? ReadLast()
    {
        if (folder.ReadFiles("outbox").FirstOrDefault() is not { } content)
            return null;

        using var mail = MimeMessage.Load(new MemoryStream(content));
        return mail.TextBody;
    }

    /// <summary>Whether a mail with this key has gone to an address.</summary>
    public bool HasMailed(string address, string key) => folder.ReadFiles("outbox").Any(content =>
    {
        using var mail = MimeMessage.Load(new MemoryStream(content));
        return mail.To.Mailboxes.Any(reader => reader.Address.Equals(address, StringComparison.OrdinalIgnoreCase)) && mail.TextBody?.Split('\n').Any(line => line.Trim() == key) == true;
    });

    private void Put(MimeMessage mail)
    {
        using var content = new MemoryStream();
        mail.WriteTo(content);
        var name = $"{time.GetUtcNow():yyyy-MM-dd HH-mm-ss} {mail.To.Mailboxes.First().Address}";
        for (var number = 1; ; number++)
        {
            var file = $"outbox/{LocalFolder.Name(number == 1 ? name : $"{name}_{number}")}.eml";
            if (folder.Length(file) > 0)
                continue;
            folder.WriteFile(file, content.ToArray());
            return;
        }
    }
}

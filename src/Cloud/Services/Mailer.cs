/*
 * Builds a mail with its attachments and hands it to an SMTP server, or to the outbox if the
 * settings name no server. The public Send writes the whole message first, then lets the
 * connection carry the delivery, for which the private Send talks to the server. One Patience
 * spans all of this and is never renewed here, so the time-out limits the whole and not each step.
 */
using Lumenwise.Cloud.Local;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Lumenwise.Cloud.Services;

/// <summary>Writes mails to the makers.</summary>
public sealed class Mailer
{
    private readonly Connection connection;
    private readonly Outbox outbox;
    private readonly CloudSettings settings;
    private readonly TimeProvider time;

    internal Mailer(Connection connection, Outbox outbox, CloudSettings settings, TimeProvider time)
    {
        this.connection = connection;
        this.outbox = outbox;
        this.settings = settings;
        this.time = time;
    }

    /// <summary>Done when the mail is on its way.</summary>
    public async Task Send(string subject, string text, IEnumerable<string> files, CancellationToken cancel = default)
    {
        using var patience = new Patience(settings.TimeOut, time, cancel);
        try
        {
            using var mail = Write(subject, text, files);
            await connection.Carry($"MAIL {settings.MailRecipient}", async () =>
            {
                if (settings.MailServer is null)
                    await outbox.Put(mail, patience.End);
                else
                    await Send(mail, settings.MailServer, patience.End);
                return true;
            }, patience.End);
        }
        catch (Exception failure) when (failure is not CloudException && !cancel.IsCancellationRequested)
        {
            // Running out of patience ends up here too, as a cancellation that the caller didn't
            // ask for, and so does a file that can't be read. The caller's own cancellation passes
            // through unchanged.
            throw CloudException.Unavailable($"The mail could not be sent: {failure.Message}", failure);
        }
    }

    private async Task Send(MimeMessage mail, string server, CancellationToken cancel)
    {
        using var post = new SmtpClient();
        // A server on this very machine may do without encryption.
        var security = new Uri($"smtp://{server}").IsLoopback ? SecureSocketOptions.StartTlsWhenAvailable : SecureSocketOptions.StartTls;
        // With StartTls this fails if the server offers no encryption, so that neither the
        // password nor the mail is sent over an open line.
        await post.ConnectAsync(server, settings.MailPort, security, cancel);
        if (settings.MailUser is not null)
            await post.AuthenticateAsync(settings.MailUser, settings.MailPassword ?? "", cancel);
        await post.SendAsync(mail, cancel);
        await post.DisconnectAsync(quit: true, cancel);
    }

    private MimeMessage Write(string subject, string text, IEnumerable<string> files)
    {
        var body = new BodyBuilder { TextBody = text };
        foreach (var file in files)
        {
            // Only the file's name goes out, without its folder.
            var attachment = body.Attachments.Add(Path.GetFileName(file), HeldFiles.Read(() => File.ReadAllBytes(file)), new ContentType("application", "octet-stream"));
            // This takes the place of the disposition that Add made, so the name must be given
            // again beside the times.
            attachment.ContentDisposition = new ContentDisposition(ContentDisposition.Attachment)
            {
                FileName = Path.GetFileName(file),
                CreationDate = File.GetCreationTime(file),
                ModificationDate = File.GetLastWriteTime(file),
                ReadDate = File.GetLastAccessTime(file),
            };
        }

        return new MimeMessage([MailboxAddress.Parse(settings.MailSender)], [MailboxAddress.Parse(settings.MailRecipient)], subject, body.ToMessageBody())
        {
            Date = time.GetUtcNow(),
        };
    }
}

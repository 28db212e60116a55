/*
 * Plays the receiving side of SMTP on the loopback address, so that a test can see what a sender
 * says and sends. The constructor opens the port and leaves Listen running; that hands one caller
 * after the other to Serve, which answers, collects and puts the result into a channel. Take reads
 * from the channel, so it may be called before or after the mail comes. Dispose stops the listener
 * and thereby ends the loop.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Threading.Channels;
using MimeKit;

namespace Lumenwise.Tests.Cloud;

/// <summary>As much of a mail server as a few mails need, on this machine.</summary>
internal sealed class MailServer : IDisposable
{
    private readonly TcpListener listener;
    private readonly Channel<(List<string> Commands, MimeMessage Mail)> taken = Channel.CreateUnbounded<(List<string>, MimeMessage)>();

    /// <param name="port">0: any that is free.</param>
    public MailServer(int port = 0)
    {
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        _ = Listen();
    }

    /// <summary>
    /// With port 0 the real number is known only once the listener has started, which the
    /// constructor sees to.
    /// </summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>The next mail that comes, and all that its sender has said to the server.</summary>
    public async Task<(List<string> Commands, MimeMessage Mail)> Take() => await taken.Reader.ReadAsync().AsTask().WaitAsync(TimeSpan.FromMinutes(2));

    public void Dispose() => listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                using var caller = await listener.AcceptTcpClientAsync();
                await Serve(caller);
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    private async Task Serve(TcpClient caller)
    {
        using var reader = new StreamReader(caller.GetStream());
        await using var writer = new StreamWriter(caller.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
        var commands = new List<string>();
        var mail = new StringBuilder();
        await writer.WriteLineAsync("220 ready");
        while (await reader.ReadLineAsync() is { } command)
        {
            commands.Add(command);
            // The first word decides the answer. The hyphen in "250-here" says that another line
            // follows, and that line offers PLAIN as the only way to sign in.
            await writer.WriteLineAsync(command.Split(' ')[0] switch
            {
                "EHLO" => "250-here\r\n250 AUTH PLAIN",
                "AUTH" => "235 welcome",
                "DATA" => "354 go on",
                _ => "250 ok",
            });
            if (command == "DATA")
            {
                // A line with a single dot ends the mail. Senders double a dot that begins a line,
                // so "..x" arrives for ".x" and loses one here.
                while (await reader.ReadLineAsync() is { } line and not ".")
                    mail.AppendLine(line.StartsWith('.') ? line[1..] : line);
                await writer.WriteLineAsync("250 taken");
            }

            if (command == "QUIT")
                break;
        }

        using var content = new MemoryStream(Encoding.UTF8.GetBytes($"{mail}"));
        // Handed over only after QUIT or a closed line, so the list of commands is complete.
        taken.Writer.TryWrite((commands, MimeMessage.Load(content)));
    }
}

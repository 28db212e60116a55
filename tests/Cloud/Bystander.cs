using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Lumenwise.Tests.Cloud;

/// <summary>Stands where the settings lead, and answers as a test wants: "200 OK" and a text. A text that ends with "…" is cut off there; without a status there is no answer at all.</summary>
internal sealed class Bystander : IDisposable
{
    private readonly Func<string, (string Status, string Text)> answer;
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    /// <summary>The answer follows from the call's first line: "GET /probe HTTP/1.1".</summary>
    public Bystander(Func<string, (string Status, string Text)> answer)
    {
        this.answer = answer;
        listener.Start();
        _ = Listen();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    public void Dispose() => listener.Dispose();

    private async Task Listen()
    {
        while (true)
            _ = Reply(await listener.AcceptTcpClientAsync());
    }

    private async Task Reply(TcpClient caller)
    {
        using var taken = caller;
        using var reader = new StreamReader(caller.GetStream(), Encoding.Latin1);
        var (call, length) = (await reader.ReadLineAsync() ?? "", 0);
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            if (line.StartsWith("Content-Length: ", StringComparison.Ordinal))
                length = int.Parse(line.Split(' ')[1]);
        if (length > 0)
            await reader.ReadBlockAsync(new char[length]);

        var (status, text) = answer(call);
        if (status == "")
            return;

        var whole = Encoding.UTF8.GetBytes(text);
        var sent = Encoding.UTF8.GetBytes(text.TrimEnd('…'));
        await caller.GetStream().WriteAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {whole.Length}\r\nConnection: close\r\n\r\n"));
        await caller.GetStream().WriteAsync(sent);
    }
}

/*
 * Copies the project's build files into an empty folder and runs "dotnet restore" there, with
 * package sources cleared. One test puts a small local server, or nobody, behind the address for
 * news of flaws; the other reads which packages the restore chose. Restore itself asserts that the
 * command succeeded, so a caller has only the details left to check.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Lumenwise.Tests.App;

/// <summary>Fetches the packages of a fresh clone, as the first build does.</summary>
public sealed class PackageTests : IDisposable
{
    private static readonly string project = Path.GetFullPath(Path.Combine(TestRun.ContentFolder(), ".."));

    private readonly string clone = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(clone, recursive: true);

    /// <summary>Years later a flaw of some package is known, or nobody answers any more. Neither may keep anybody from playing.</summary>
    [Theory]
    [InlineData(true, "NU1903")]
    [InlineData(false, "NU1900")]
    public void News_of_a_package_is_told_and_stops_nobody(bool isKnown, string news)
    {
        // Port 0 lets the system pick a free port. HttpListener needs a definite one, so the
        // address is read while this listener runs, and the port is then given back.
        using var port = new TcpListener(IPAddress.Loopback, 0);
        port.Start();
        var address = $"http://{port.LocalEndpoint}/";
        port.Stop();
        using var teller = new HttpListener { Prefixes = { address } };
        // If nothing is known, nobody listens at the address, and the restore has to get by
        // without an answer.
        if (isKnown)
            Tell(teller, new()
            {
                ["/"] = $$"""{ "version": "3.0.0", "resources": [ { "@id": "{{address}}list", "@type": "VulnerabilityInfo/6.7.0" } ] }""",
                ["/list"] = $$"""[ { "@name": "all", "@id": "{{address}}all", "@updated": "2026-01-01T00:00:00Z" } ]""",
                ["/all"] = """{ "mailkit": [ { "severity": 2, "url": "https://example.org/flaw", "versions": "(, 999.0.0)" } ] }""",
            });

        Assert.Contains($"warning {news}", Restore("src/Cloud", $"""<add key="news" value="{address}" protocolVersion="3" allowInsecureConnections="true" />"""));
    }

    /// <summary>Neither what only other systems need, nor what only publishing does.</summary>
    [Fact]
    public void Whoever_plays_loads_only_what_playing_needs()
    {
        Restore("src/App", news: "");
        var assets = JsonNode.Parse(File.ReadAllText(Path.Combine(clone, "src/App/obj/project.assets.json")))!;

        // A second entry would be the native library for another system.
        Assert.Single(assets["libraries"]!.AsObject(), package => package.Key.StartsWith("SkiaSharp.NativeAssets."));
        // The indexer gives null for a missing key, so this holds when the project lists no such
        // downloads.
        Assert.Null(assets["project"]!["frameworks"]!.AsObject().Single().Value!["downloadDependencies"]);
    }

    private static async void Tell(HttpListener teller, Dictionary<string, string> pages)
    {
        // Runs before the first await, so the server is listening by the time Tell returns and the
        // restore begins. The loop ends when the test disposes the listener and the pending call
        // throws.
        teller.Start();
        while (teller.IsListening)
            try
            {
                var call = await teller.GetContextAsync();
                call.Response.Close(Encoding.UTF8.GetBytes(pages[call.Request.Url!.AbsolutePath]), willBlock: false);
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return; // all is told
            }
    }

    // All that was built here lies on this machine already: no server is asked for a package.
    private string Restore(string folder, string news)
    {
        var src = Path.Combine(project, "src");
        foreach (var file in (string[])[.. Directory.GetFiles(project, "Directory.*"), .. Directory.GetFiles(src, "Directory.*", SearchOption.AllDirectories), .. Directory.GetFiles(src, "*.csproj", SearchOption.AllDirectories)])
        {
            var copy = Path.Combine(clone, Path.GetRelativePath(project, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Copy refuses to overwrite, so Restore can be called once per clone.
            File.Copy(file, copy);
        }

        File.WriteAllText(Path.Combine(clone, "nuget.config"), $"<configuration><packageSources><clear /></packageSources><auditSources><clear />{news}</auditSources></configuration>");
        // Without node reuse no build process stays behind in the clone, which Dispose deletes.
        using var restoring = Process.Start(new ProcessStartInfo("dotnet", ["restore", folder, "-nodeReuse:false"])
        {
            WorkingDirectory = clone,
            RedirectStandardOutput = true,
            Environment = { ["NUGET_HTTP_CACHE_PATH"] = Path.Combine(clone, "told"), ["DOTNET_CLI_UI_LANGUAGE"] = "en", ["MSBUILDTERMINALLOGGER"] = "off" },
        })!;
        var told = restoring.StandardOutput.ReadToEnd();
        restoring.WaitForExit();
        Assert.True(restoring.ExitCode == 0, told);
        return told;
    }
}

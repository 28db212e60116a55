using System.Diagnostics;

namespace Lumenwise.Benchmarks;

/// <summary>Where there is no screen, this one takes its place: on it a picture is finished as soon as it is shown, as people's screens want it.</summary>
internal sealed class HiddenScreen : IDisposable
{
    private const string Variable = "DISPLAY";

    private readonly Process server;

    private HiddenScreen(Process server) => this.server = server;

    /// <summary>None where there is a screen, or no program that could make one. Windows are then drawn nowhere.</summary>
    public static HiddenScreen? Open()
    {
        if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(Variable)))
            return null;

        try
        {
            var server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1280x720x24", "-nolisten", "tcp"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
            Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", "disabled:"); // or each window would look for a desktop first, and start a bus for it
            Environment.SetEnvironmentVariable(Variable, $":{server.StandardOutput.ReadLine()}");
            return new HiddenScreen(server);
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return null;
        }
    }

    public void Dispose()
    {
        server.Kill();
        server.Dispose();
    }
}

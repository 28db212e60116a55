using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Lumenwise.App;

namespace Lumenwise.Tests.App;

/// <summary>The program shows small scenes in a real window. They have to look as in tests/pictures, where somebody has found them right.</summary>
public sealed class PictureTests : IDisposable
{
    private const int Width = 320;
    private const int Height = 180;

    // Another driver rounds a colour by a level or two, and puts some pixels on the other side of an edge.
    private const int Rounding = 8;
    private const int Strays = 20;

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);
    private static readonly string[] places = ["upper left", "top", "upper right", "left", "middle", "right", "lower left", "bottom", "lower right"];
    private static readonly string project = Path.GetFullPath(Path.Combine(TestRun.ContentFolder(), ".."));
    private static readonly string kept = Path.Combine(project, "tests/pictures");
    private static readonly string seen = Path.Combine(project, "TestResults/pictures");

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>On a busy machine a picture can come a frame late: what is wrong is wrong each time.</summary>
    [Fact]
    public void All_is_painted_as_it_should_be()
    {
        const int tries = 4;

        List<string> faults = [];
        for (var i = 0; i < tries && (i == 0 || faults.Count > 0); i++)
            faults = FindFaults();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private List<string> FindFaults()
    {
        using var screen = OpenScreen();
        if (screen is null)
            return []; // .ci/run has one

        var names = File.ReadLines(Path.Combine(kept, "all.txt")).Where(line => line.StartsWith("shot ")).Select(line => line[5..]).ToArray();
        if (Directory.Exists(seen))
            Directory.Delete(seen, recursive: true);
        Directory.CreateDirectory(seen);
        List<string> faults = [];
        using var program = Play($":{screen.StandardOutput.ReadLine()}");
        try
        {
            if (program.StandardOutput.ReadLine() is null)
                Assert.Fail(program.StandardError.ReadToEnd());
            var last = Path.Combine(seen, names[^1]);
            var painted = Png.TryRead(last)!;
            if (!SpinWait.SpinUntil(() => Differences(painted, ReadScreen()).Count <= Strays, patience))
            {
                var shown = Path.Combine(seen, "Window.png");
                using var file = File.Create(shown);
                Png.Write(ReadScreen(), file);
                faults.Add($"The window shows {shown} where {last} is painted.");
            }
        }
        finally
        {
            program.Kill();
            program.WaitForExit();
            if (!screen.WaitForExit(patience)) // it ends with its last window, and tidies up
                screen.Kill();
        }

        faults.AddRange(names.Select(Compare).OfType<string>());
        return faults;
    }

    /// <summary>As large as the pictures: the window is no larger. None where no program could make one.</summary>
    private Process? OpenScreen()
    {
        try
        {
            return Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", $"{Width}x{Height}x24", "-fbdir", folder, "-nocursor", "-nolisten", "tcp", "-terminate"])
                { RedirectStandardOutput = true, RedirectStandardError = true });
        }
        catch (Win32Exception)
        {
            return null;
        }
    }

    private Process Play(string display)
    {
        var data = Path.Combine(folder, "data");
        Directory.CreateDirectory(Path.Combine(data, "screenshot"));
        using (var sheet = File.Create(Path.Combine(data, "screenshot/Level_1.png")))
            Png.Write(new Pixels(Width, Height), sheet);

        return Process.Start(new ProcessStartInfo("dotnet", [typeof(ContentFolders).Assembly.Location, "script", Path.Combine(kept, "all.txt"), "--window", "--content", kept, "--data", data])
        {
            WorkingDirectory = seen,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = display, ["DBUS_SESSION_BUS_ADDRESS"] = "disabled:", ["ALSOFT_DRIVERS"] = "null", ["DOTNET_EnableDiagnostics"] = "0" },
        })!;
    }

    /// <summary>Its server keeps it in a file that ends with the pixels: blue, green, red and nothing.</summary>
    private Pixels ReadScreen()
    {
        var picture = new Pixels(Width, Height);
        var pixels = File.ReadAllBytes(Path.Combine(folder, "Xvfb_screen0")).AsSpan(^(Width * Height * sizeof(int))..);
        foreach (ref var colour in picture.Colours.AsSpan())
        {
            colour = new Color(pixels[2], pixels[1], pixels[0]);
            pixels = pixels[sizeof(int)..];
        }

        return picture;
    }

    /// <summary>Tells where a picture differs from the one that is kept. None if nobody would see it.</summary>
    private static string? Compare(string name)
    {
        var keep = $"If it is right now:  cp {Path.Combine(seen, name)} {kept}";
        if (Png.TryRead(Path.Combine(kept, name)) is not { } before)
            return $"{name} is new. {keep}";

        var differences = Differences(before, Png.TryRead(Path.Combine(seen, name))!);
        if (differences.Count <= Strays)
            return null;

        var place = places[differences.CountBy(at => at.Y * 3 / Height * 3 + at.X * 3 / Width).MaxBy(field => field.Value).Key];
        return string.Create(CultureInfo.InvariantCulture, $"""
            {name} looks otherwise, most of all at the {place}: {differences.Count} pixels from {differences.Min(at => at.X)}, {differences.Min(at => at.Y)} to {differences.Max(at => at.X)}, {differences.Max(at => at.Y)}.
              now:    {Path.Combine(seen, name)}
              before: {Path.Combine(kept, name)}
              {keep}
            """);
    }

    private static List<Point> Differences(Pixels one, Pixels other)
    {
        List<Point> found = [];
        for (var i = 0; i < Width * Height; i++)
        {
            var (a, b) = (one.Colours[i], other.Colours[i]);
            if (Math.Max(Math.Max(Math.Abs(a.R - b.R), Math.Abs(a.G - b.G)), Math.Abs(a.B - b.B)) > Rounding)
                found.Add(new Point(i % Width, i / Width));
        }

        return found;
    }
}

/*
 * Reads the options, chooses what to run and turns expected failures into a message and exit code
 * 1. Content and component types are made once and shared by the runs that Start creates, for a
 * script may ask for several. The chosen command gives the exit code, unless an answer to the
 * options was all that was wanted.
 */
using System.Runtime.InteropServices;
using Lumenwise.App;
using Lumenwise.Game.Journal;
using Microsoft.Xna.Framework.Graphics;

// On Windows a program with a window has no console, unless it takes that of whoever has started it with a command.
if (OperatingSystem.IsWindows() && args.Length > 0)
    AttachConsole(-1);

// Declared outside the try so that the catch can see it. It is still null if reading the options
// failed, and then the plain message is told.
Options? asked = null;
try
{
    var options = asked = Options.Read(args);
    if (options.Answer is { } answer)
    {
        Console.WriteLine(answer);
        return 0;
    }

    var content = new ContentFolders(options.Content);
    var components = new Lazy<ComponentTypes>(ContentFolders.LoadComponents);
    Run Start(string data)
    {
        var run = new Run(content.Read, components.Value) { DataFolder = data, IsWatched = options.Script is null, Sensors = options.IsInHand ? MotionSensors.Accelerometer | MotionSensors.Gyroscope : MotionSensors.None };
        if (options.Cloud is { } cloud)
            run.Do(() => GameCloud.LiveIn(cloud));
        return run;
    }

    // The first match counts: a check goes before a script, and a script before a shot. A shot is
    // played as a script of three lines.
    return options switch
    {
        { IsCheck: true } => CheckCommand.Run(options, content, components.Value),
        { Script: { } script } => ScriptCommand.Play(script, File.ReadAllText(script), options, Start),
        { Shot: not null, Scene: null } => throw new ArgumentException("--shot needs a --scene beside it."),
        { Shot: { } shot } => ScriptCommand.Play("--shot", $"scene {options.Scene}\nreal 1\nshot \"{shot}\"", options, Start),
        _ => PlayCommand.Play(options, Start),
    };
}
catch (Exception e) when (e is ArgumentException or IOException or UnauthorizedAccessException or ContentException or MissingMemberException or TypeLoadException or TypeInitializationException or PlatformNotSupportedException or NoSuitableGraphicsDeviceException)
{
    // Damaged content is explained only to someone who plays; a check, script or shot gets the
    // exact message. A failed type initializer hides its cause inside, so the innermost message is
    // shown.
    var reason = e switch
    {
        NoSuitableGraphicsDeviceException => "The game cannot be shown here: the driver of the graphics card is missing, or too old.",
        ContentException or MissingMemberException or TypeLoadException when asked is { IsCheck: false, Script: null, Shot: null } =>
            LastWords.Damaged(e),
        TypeInitializationException => $"A part of the game is missing, or the system has blocked it.\n\n({e.GetBaseException().Message})",
        _ => e.Message,
    };
    LastWords.Say(reason, reason);
    return 1;
}

[DllImport("kernel32.dll")]
static extern bool AttachConsole(int process);

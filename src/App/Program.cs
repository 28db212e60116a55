// Start the game:            dotnet run -c Release --project src/App
// Look at a scene:           ... -- --scene NAME             (with --content tests/gallery for those of the gallery)
// Take a picture of it:      ... -- --scene NAME --shot x.png   (saved after a second; then the game ends)
// Let a script play:         ... -- script FILE              (with --window as people see it)
// On a machine with no screen put "xvfb-run -a" before it.

using System.Reflection;
using Lumenwise.App;

var options = Options.Read(args);
var content = new ContentFolders(options.Content);
var components = new ComponentTypes([.. Directory.GetFiles(AppContext.BaseDirectory, "Lumenwise.*.dll").Select(Assembly.LoadFrom)]);
if (options.Script is not null)
    return ScriptCommand.Play(options, Start);

using var run = Start(options.Data);
run.Scenes.Open(options.Scene ?? "QEV_Existence");
using var window = new Window(run, options.Shot);
window.Run();
return 0;

Run Start(string data) => new(content.Read, components) { DataFolder = data };

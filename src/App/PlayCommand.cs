using Lumenwise.App.Device;
using Lumenwise.App.Painting;

namespace Lumenwise.App;

/// <summary>Lets a person play.</summary>
internal static class PlayCommand
{
    public static int Play(Options options, Func<string, Run> start)
    {
        using var session = new Session(options, start);
        Task.Run(Press.Practise);
        Libraries.Demand();
        using var window = new Window(session.PlayFrame);
        window.Opening = Task.Run(() =>
        {
            window.Show(session.Run);
            session.PlayFrame(0); // the pictures are begun
        });
        window.Run();
        return 0;
    }
}

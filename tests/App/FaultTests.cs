using Lumenwise.Adventure.Lists;
using Lumenwise.App;

namespace Lumenwise.Tests.App;

public sealed class FaultTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("readTale", "WizardsTale")]
    [InlineData("openSounds", "PauseMenu")]
    [InlineData("showLoading", "MinigameLoading")]
    [InlineData("foundPiece", "FoundPiece", 26)]
    [InlineData("journey", "FadePicture")]
    public void After_a_fault_nothing_lies_over_the_title(string list, string screen, params object[] told)
    {
        using var session = new Session(Options.Read(["--data", folder, "--scene", "QEV_PlayerHome"]), data => new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = data });
        var run = session.Run;
        run.Advance(1);
        run.Do(() => run.Content.Template(list)!.Get<ActionList>()!.Play([.. told]));
        run.Advance(0.2);
        Assert.True(run.Root.Find(screen)!.IsActive);

        run.Do(() => run.Scenes.Current.Add(new Faulty()));
        for (var frame = 0; frame < 10; frame++)
            session.PlayFrame(0.02);
        Assert.Equal(("QEV_Existence", false), (run.Scenes.Current.Name, run.Root.Find(screen)!.IsActive));
        Assert.False(run.Newest<ActionRunner>()!.IsBlocked);
    }

    private sealed class Faulty : Component
    {
        protected override void OnFrame() => throw new InvalidOperationException("A fault.");

        protected override void OnDisabled() => throw new InvalidOperationException("Nor can it end.");
    }
}

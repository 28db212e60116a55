namespace Lumenwise.Platformer.Map;

/// <summary>The map: a leaf for each chapter. It opens where the child has played last.</summary>
public sealed class TQGameLevelsMenu : Component
{
    public required ScrollView scrollSnap;

    protected override void OnFirstFrame() => scrollSnap.Page = TQGameSettings.instance.selectedLevel.chapter;
}

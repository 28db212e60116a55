namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>The sheet as the child has solved it, or else the level as it begins.</summary>
public sealed class LevelPicture : Component
{
    /// <summary>The solved sheet.</summary>
    public required Image photo;

    /// <summary>A sheet on which the level is sketched, in units of the game.</summary>
    public required GameObject sketch;

    internal void Show(int level)
    {
        photo.Pixels = GameDataManager.StarsOf(level) > 0 ? ScreenShotCapture.PictureOf(level) : null;
        (photo.Object.Shown, sketch.Shown) = (photo.Pixels is not null, photo.Pixels is null);
        if (sketch.Shown)
            LevelBook.Of(Run).Sketch(level, sketch);
    }
}

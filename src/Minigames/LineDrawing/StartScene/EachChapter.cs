namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>The card of a chapter: its stars, its levels, and a picture of the first one.</summary>
public sealed class EachChapter : Component
{
    // In degrees, and game seconds: a padlock shakes its head.
    private const float ShakeStrength = 12;
    private const double ShakeTime = 0.5;

    public required Button chapterImgGO;

    /// <summary>Under a padlock.</summary>
    public required Art lockedCard;

    public required Label chapterName;
    public required Label ChapterStar;
    public required LevelPicture ChapterSreenShot;

    /// <summary>Only there while it is open, or locked.</summary>
    public required GameObject openParts;

    public required GameObject lockImgGO;
    public required Clip lockedSound;
    public required Label StarNeeded;

    /// <summary>All levels are won.</summary>
    public required GameObject passSymbolGO;

    /// <summary>One for each level that is won.</summary>
    public required List<GameObject> levelSymbol;

    internal void Show(int chapter, bool isOpen, Action choose)
    {
        Object.Name = $"Chapter{chapter}";
        chapterName.text = LevelBook.Of(Run).chapterNames[chapter - 1];
        chapterImgGO.Clicked = choose;
        (openParts.Shown, lockImgGO.Shown) = (isOpen, !isOpen);
        StarNeeded.text = $"{GameDataManager.getChapterNeededStar(chapter)}";
        if (!isOpen)
        {
            (chapterImgGO.art, chapterImgGO.sound) = (lockedCard, lockedSound);
            chapterImgGO.Clicked += () => lockImgGO.Children[0].ShakeTurn(ShakeStrength, ShakeTime);
            return;
        }

        var stars = GameDataManager.LevelsOf(chapter).Select(GameDataManager.StarsOf).ToList();
        ChapterStar.text = $"{stars.Sum()}/{stars.Count * GameDataManager.MostStars}";
        passSymbolGO.Shown = !stars.Contains(0);
        for (var i = 0; i < stars.Count; i++)
            levelSymbol[i].Shown = stars[i] > 0;
        ChapterSreenShot.Show(GameDataManager.getChapterFirstLevelIndex(chapter));
    }
}

namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>The levels of a chapter, like sheets on a fridge.</summary>
public sealed class LevelsManager : Component
{
    public required GameObject card;
    public required ScrollView list;
    public required Label chapterName;
    public required Label starCountText;

    /// <summary>How many of them are won: "3/10".</summary>
    public required Label passedLevelText;

    /// <summary>Says which chapter it is.</summary>
    public required TextToSpeechButton ear;

    public required UICanvasManager pages;

    protected override void OnEnabled()
    {
        var chapter = GameDataManager.CurrentChapter;
        var levels = GameDataManager.LevelsOf(chapter).ToList();
        var stars = levels.ConvertAll(GameDataManager.StarsOf);
        chapterName.text = LevelBook.Of(Run).chapterNames[chapter - 1];
        starCountText.text = $"{stars.Sum()}/{levels.Count * GameDataManager.MostStars}";
        passedLevelText.text = $"{stars.Count(static won => won > 0)}/{levels.Count}";
        list.Content.Fill(card, levels, (copy, level) => copy.Get<EachLevel>()!.Show(level, () => pages.EnterGameScene(level)));

        Start(Centre(list.Content.Children[Math.Max(0, GameDataManager.getFirstUnpassLevel(chapter) - 1)]));
        ear.ReadUnasked();
    }

    // As soon as all cards have their places.
    private IEnumerator<Wait> Centre(GameObject level)
    {
        yield return Wait.FrameEnd;
        list.Centre(level);
    }
}

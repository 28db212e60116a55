namespace om.driftwing.minigames.inkreachphysics.StartScene;

/// <summary>A level in the list, with its picture.</summary>
public sealed class EachLevel : Component
{
    public required Label levelIndexText;
    public required LevelPicture levelScreenshot;

    /// <summary>Only there when it is won.</summary>
    public required GameObject isPassImg;

    public required List<GameObject> stars;

    internal void Show(int level, Action choose)
    {
        var won = GameDataManager.StarsOf(level);
        Object.Name = $"Level{level}";
        Object.Get<Button>()!.Clicked = choose;
        levelIndexText.text = $"{level}";
        isPassImg.Shown = won > 0;
        if (won == 0)
            levelIndexText.Object.Frame!.At *= Vector2.UnitY; // in the middle, for no stars stand beside it
        for (var i = 0; i < stars.Count; i++)
            stars[i].Shown = i < won;
        levelScreenshot.Show(level);
    }
}

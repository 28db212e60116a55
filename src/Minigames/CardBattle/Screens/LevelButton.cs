namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>A level on the map.</summary>
public sealed class LevelButton : Component
{
    public int level;
    public required Button iButton;

    /// <summary>Flies over a level that is won.</summary>
    public required GameObject flag;

    public required Label number;

    private bool IsBoss => level is 7 or DataSaveModule.LastLevel;
    private bool IsOpen => level <= dataSave.levelMax;

    public void Click()
    {
        if (IsOpen && LoadSceneFading.LoadScene(LoadSceneFading.Battle))
            currentLevel = level;
    }

    protected override void OnFirstFrame()
    {
        var define = GameDefine.instance;
        iButton.art = (IsOpen, IsBoss) switch
        {
            (true, false) => define.sprLevelButtonOpen,
            (true, true) => define.sprLevelButtonBossOpen,
            (false, false) => define.sprLevelButtonLock,
            (false, true) => define.sprLevelButtonBossLock,
        };
        iButton.Clicked += Click;
        flag.Shown = level < dataSave.levelMax;
        number.text = IsOpen ? $"{level}" : "";
    }

    // The guide goes along when the window changes its shape, and the map with it.
    protected override void OnLateFrame()
    {
        if (level == dataSave.levelMax)
            SelectLevelControl.instance.guide.WorldPosition = Object.WorldPosition;
    }
}

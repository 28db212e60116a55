namespace Lumenwise.Platformer.Map;

/// <summary>A level on the map, with its three leaves.</summary>
public sealed class TQLevelButton : Component
{
    public required Label levelNumber;
    public required List<Toggle> toggles;

    /// <summary>Its face when the level was won.</summary>
    public required Art done;

    /// <summary>Its face when it is the next one to be won.</summary>
    public required Art now;

    private static readonly Color paper = Colours.Of(0xfff8e8ff);

    private int shownNumber;
    private int shownTreasure;

    public TQAddress address { get; private set; }

    public bool IsCompleted => TQGameSettings.instance.IsCompleted(address);

    public Button Button => Object.Get<Button>()!;

    public int number
    {
        get => shownNumber;
        set => levelNumber.text = $"{shownNumber = value}";
    }

    public int treasure
    {
        get => shownTreasure;
        set
        {
            shownTreasure = value;
            for (var i = 0; i < toggles.Count; i++)
                toggles[i].isOn = i < value;
        }
    }

    public void SetData(int newNumber, TQAddress newAddress)
    {
        (number, address) = (newNumber, newAddress);
        LevelTreasure();
    }

    public void LevelTreasure() => treasure = TQGameSettings.instance.GetTreasureForLevel(address);

    /// <summary>Won, the next one to be won, or neither.</summary>
    public void ShowProgress(bool isNow)
    {
        Button.art = IsCompleted ? done : isNow ? now : Button.off;
        levelNumber.colour = IsCompleted ? paper : Colours.Ink;
    }

    [Callable]
    public void OnLevel() => TQSceneManager.instance.LoadLevel(address);
}

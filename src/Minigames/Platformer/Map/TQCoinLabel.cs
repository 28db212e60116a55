namespace Lumenwise.Platformer.Map;

/// <summary>Shows coins: the child's own, or those of this run.</summary>
public sealed class TQCoinLabel : Component
{
    /// <summary>It begins with the child's own.</summary>
    public bool showTotal;

    private int shown;

    public int coin { get => shown; set => SetCoin(value); }

    public void SetCoin(int value) => Object.Get<Label>()!.text = $"<sprite name=coin> {shown = value}";

    protected override void OnCreated()
    {
        if (showTotal)
            SetCoin(TQGameSettings.instance.coins);
    }
}

/// <summary>The same for golden leaves.</summary>
public sealed class TQTreasureLabel : Component
{
    /// <summary>It begins with the child's own.</summary>
    public bool showTotal;

    private int shown;

    public int treasure { get => shown; set => SetTreasure(value); }

    public void SetTreasure(int value) => Object.Get<Label>()!.text = $"<sprite name=treasure> {shown = value}";

    protected override void OnCreated()
    {
        if (showTotal)
            SetTreasure(TQGameSettings.instance.treasure);
    }
}

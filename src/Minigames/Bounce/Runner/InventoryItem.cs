namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>One of the child's balls, to be chosen.</summary>
public sealed class InventoryItem : Component
{
    private const float RowSize = 90;
    private const float GridSize = 60;

    public required Button _button;

    /// <summary>What stays upright, and what turns within it.</summary>
    public required Image backgroundImage;

    public required Image CenterImage;

    /// <summary>Says that the child has not looked at it yet.</summary>
    public required GameObject newBall;

    public string ball_name { get; private set; } = "";
    public InventoryController? inventoryController { get; set; }

    public void SetImage(string name, Art bg, Art center)
    {
        ball_name = name;
        (backgroundImage.art, CenterImage.art) = (bg, center);
        ShowNews();
    }

    /// <summary>The first tap brings it to the middle, the next one takes it.</summary>
    [Callable]
    public void Onclick()
    {
        if (DataManager.NewBallContain(ball_name))
            DataManager.RemoveNewBall(ball_name);
        ShowNews();
        GameSceneController.Instance.ShowButtonPanel();
        if (inventoryController is not { } inventory)
            return;

        if (inventory.selectBallScroll.Page != Object.Index)
        {
            inventory.selectBallScroll.GoTo(Object.Index);
            return;
        }

        DataManager.SetCurrentBall(ball_name);
        BaseCharacterController.Instance.SetSprite(backgroundImage.art!, CenterImage.art!);
        inventory.OnHide();
    }

    public void ChangeScrollViewSize() => Resize(RowSize);

    public void ChangeGridViewSize() => Resize(GridSize);

    protected override void OnEnabled() => ShowNews();

    private void ShowNews() => newBall.Shown = DataManager.NewBallContain(ball_name);

    private void Resize(float size) => backgroundImage.Object.Frame!.Size = CenterImage.Object.Frame!.Size = new Vector2(size);
}

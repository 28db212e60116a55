namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>The balls that the child has, side by side.</summary>
public sealed class InventoryController : BaseBox
{
    private static readonly PerVisit<GameObject?> instance = new();

    public required GameObject ballButtonTemplate;
    public required GameObject inventoryScrollView;
    public required GameObject inventoryContent;

    /// <summary>Where balls may lie in rows; the game shows them one by one.</summary>
    public GameObject? inventoryGridView;

    public GameObject? inventoryGridContent;
    public GameObject? selectBallButton;
    public GameObject? gridButton;

    /// <summary>Comes to rest on one ball.</summary>
    public required ScrollView selectBallScroll;

    private readonly List<InventoryItem> listButton = [];

    public int totalBall => listButton.Count;

    /// <summary>The panel, made when it is first asked for.</summary>
    public static InventoryController Setup()
    {
        if (!instance.Value.Exists())
            instance.Value = Make(PathPrefabs.INVENTORY_PANEL);
        return instance.Value!.Get<InventoryController>()!;
    }

    public void ChangeListView(int index)
    {
        foreach (var item in listButton)
        {
            item.Object.MoveTo(inventoryContent);
            item.Object.Scale = Vector3.One;
            item.ChangeScrollViewSize();
        }

        inventoryGridView?.Shown = false;
        inventoryScrollView.Shown = true;
        selectBallScroll.GoTo(index);
        selectBallButton?.Shown = true;
    }

    /// <summary>Only away: it is opened again and again.</summary>
    [Callable]
    public void OnClickBack()
    {
        GameSceneController.Instance.ShowButtonPanel();
        OnHide();
    }

    public override void OnClickCloseButton() => OnClickBack();

    protected override void OnEnabled() => UpdateBallStatus();

    protected override void OnStart() => ShowCurrent();

    private void UpdateBallStatus()
    {
        var before = totalBall;
        foreach (var name in ResoucesManager.ballDic)
            if (DataManager.ContainBall(name) && !listButton.Exists(item => item.ball_name == name))
                listButton.Add(CreateButtonBall(name));
        if (before > 0)
            ShowCurrent();
    }

    // The ball in use is in the middle, or a new one if there is any.
    private void ShowCurrent()
    {
        var wanted = listButton.Find(static item => DataManager.NewBallContain(item.ball_name)) ?? listButton.Find(static item => item.ball_name == DataManager.GetCurrentBall());
        if (wanted is not null)
            selectBallScroll.Centre(wanted.Object);
    }

    private InventoryItem CreateButtonBall(string name)
    {
        var button = ballButtonTemplate.Copy(inventoryContent);
        button.Scale = Vector3.One;
        var item = button.Get<InventoryItem>()!;
        item.SetImage(name, ResoucesManager.spriteDict[$"{name}_1"], ResoucesManager.spriteDict[$"{name}_2"]);
        item.inventoryController = this;
        return item;
    }
}

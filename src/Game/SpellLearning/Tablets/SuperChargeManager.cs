namespace Lumenwise.Game.SpellLearning.Tablets;

/// <summary>A place that runs on cells of sunlight.</summary>
public sealed class SuperChargeInforamation
{
    /// <summary>So many it needs.</summary>
    public int solCellCount;

    /// <summary>What happens when the child agrees.</summary>
    public required ActionList actionListOnOkButtonClicked;
}

/// <summary>Knows all places that can be charged, and which one is asked about.</summary>
public sealed class SuperChargeManager : Component
{
    public List<SuperChargeInforamation> superChargeInfo = [];

    public int CurrentSuperChargeInfoIndex { get; set; }

    internal SuperChargeInforamation Current => superChargeInfo[CurrentSuperChargeInfoIndex];
}

/// <summary>Stands on one of these places: once it is seen, it is the one that is asked about.</summary>
public sealed class SuperCharge : Component
{
    public int superChargeInfoIndex;
    public required Label solCellHolderText;

    protected override void OnEnabled()
    {
        Run.Story.SuperChargeIndex = superChargeInfoIndex;
        SuperChargeManager.Instance.CurrentSuperChargeInfoIndex = superChargeInfoIndex;
        solCellHolderText.text = $"{SuperChargeManager.Instance.Current.solCellCount}";
    }
}

/// <summary>Asks whether the place shall be charged.</summary>
public sealed class SuperChargeUIManager : Component
{
    public required Label solCellCountText;
    public required Button okButton;

    protected override void OnEnabled()
    {
        var place = SuperChargeManager.Instance.Current;
        solCellCountText.text = $"{place.solCellCount}";
        okButton.Clicked = place.actionListOnOkButtonClicked.Play;
    }

    protected override void OnDisabled() => okButton.Clicked = null;
}

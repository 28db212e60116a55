using Lumenwise.Game.Avatar;
using Lumenwise.Game.Media;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Interface.Mirror;

/// <summary>The mirror before which a child dresses its own face. Nothing is kept until it has said: that is me.</summary>
public sealed class AvatarUIManager : Component
{
    private static readonly PerRun<Action<AvatarCustomizationPanels>?> onAvatarCustomizationPanelHandler = new();

    public required Reflection reflection;

    public required Toggle hairPanelButton;
    public required Toggle eyeBrowPanelButton;
    public required Toggle eyePanelButton;
    public required Toggle nosePanelButton;
    public required Toggle outfitPanelButton;
    public required Toggle facePanelButton;

    public required CustomizationPanelData hairCustomizationPanel;
    public required CustomizationPanelData eyebrowCustomizationPanel;
    public required CustomizationPanelData eyeCustomizationPanel;
    public required CustomizationPanelData noseCustomizationPanel;
    public required CustomizationPanelData outfitCustomizationPanel;
    public required CustomizationPanelData faceCustomizationPanel;

    public required Button selectionButton;
    public required Button confirmSelectionButton;
    public required Button declineSelectionButton;
    public required Button closeButton;

    /// <summary>Asks whether that is the child.</summary>
    public required GameObject confirmationPanel;

    public required Label question;

    /// <summary>Shows there how the choice looks under a helmet.</summary>
    public required PlayerAvatarManager knight;

    /// <summary>Closes the screen.</summary>
    public required ActionList closeAvatarUI;

    /// <summary>Reads what the child has chosen.</summary>
    public required TextToSpeechButton ear;

    private AvatarCustomizationPanels currentPanelType;
    private Voice? voice;

    /// <summary>Told of another page.</summary>
    public static ref Action<AvatarCustomizationPanels>? OnAvatarCustomizationPanelHandler => ref onAvatarCustomizationPanelHandler.Value;

    /// <summary>What the child has chosen so far.</summary>
    public AvatarData Choice { get; private set; } = new();

    /// <summary>The page that is open.</summary>
    public AvatarCustomizationPanels CurrentPanelType
    {
        get => currentPanelType;
        set
        {
            currentPanelType = value;
            OnAvatarCustomizationPanelHandler?.Invoke(value);
            Page.Object.Shown = true;
            Describe();
        }
    }

    private CustomizationPanelData Page => Pages[(int)currentPanelType];

    private Toggle[] Tabs => [hairPanelButton, eyeBrowPanelButton, eyePanelButton, nosePanelButton, outfitPanelButton, facePanelButton];

    private CustomizationPanelData[] Pages =>
        [hairCustomizationPanel, eyebrowCustomizationPanel, eyeCustomizationPanel, noseCustomizationPanel, outfitCustomizationPanel, faceCustomizationPanel];

    /// <summary>The child has chosen a shape on the open page.</summary>
    public void SetCustomizationItem(int itemID) => Choose(itemID, isColour: false);

    /// <summary>The child has chosen a colour there. Nose and clothes have none.</summary>
    public void SetColorData(int colorID) => Choose(colorID, isColour: true);

    /// <summary>The player looks like the choice from now on.</summary>
    public void ConfirmAndSetAvatarCustomizationData()
    {
        AvatarManager.Wear(Choice);
        FirestoreManager.SetFirestoreDataState(FirestoreData.AvatarData, true);
    }

    protected override void OnCreated()
    {
        foreach (var (number, tab) in Tabs.Index())
            tab.Changed += isOn =>
            {
                if (!isOn)
                    return;

                CurrentPanelType = (AvatarCustomizationPanels)number;
                Say(Page.title);
            };
        selectionButton.Clicked += () => Ask(true);
        declineSelectionButton.Clicked += () => Ask(false);
        closeButton.Clicked += () => closeAvatarUI.Play();
        confirmSelectionButton.Clicked += () =>
        {
            ConfirmAndSetAvatarCustomizationData();
            Ask(false);
            closeAvatarUI.Play();
            SaveSystem.SaveAutoSave();
        };
    }

    protected override void OnEnabled()
    {
        Choice = AvatarManager.Known(AvatarManager.AvatarData[0]);
        reflection.Face = Choice;
        confirmationPanel.Shown = false;
        hairPanelButton.IsOn = true;
        CurrentPanelType = AvatarCustomizationPanels.HairCustomizationPanel;
        Say(Page.title);
    }

    protected override void OnDisabled() => voice?.Stop();

    private void Ask(bool isAsked)
    {
        confirmationPanel.Shown = isAsked;
        if (!isAsked)
            return;

        knight.Dress(Choice);
        reflection.PlayAbout();
        Say(question.text);
    }

    private void Choose(int id, bool isColour)
    {
        if (!Page.Choose(id, isColour))
            return;

        reflection.Face = Choice;
        reflection.Jump();
        Describe();
        Say(Page.NameOf(id, isColour));
    }

    // The ear reads what is chosen, and what the button says.
    private void Describe() => ear.text = $"{Page.Describe()}{TextToSpeechManager.Gap}{selectionButton.Object.Get<Label>()!.text}";

    // The teller says what was touched. A new word takes the place of the one before.
    private void Say(string? text)
    {
        voice?.Stop();
        voice = text is null ? null : Run.Sound.Play(Run.Content.FindLine(text), SoundKind.Speech);
    }
}

using Lumenwise.Game.Avatar;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface.Mirror;

/// <summary>A page before the mirror: the shapes that a part of the face can have, and pots with its colours below.</summary>
public sealed class CustomizationPanelData : Component
{
    /// <summary>In each outfit's pictures.</summary>
    private const int OutfitIcon = 7;

    public AvatarCustomizationPanels panelType;
    public required AvatarUIManager avatarUIManagerReference;

    /// <summary>What the ear calls the page.</summary>
    public required string title;

    /// <summary>What it calls the shapes and the colours, by their numbers.</summary>
    public List<string> shapeNames = [];

    public List<string> colourNames = [];

    /// <summary>A shape, with the child's face on it.</summary>
    public required GameObject shapeTemplate;

    public required GameObject contentPanel;

    /// <summary>A pot.</summary>
    public GameObject? colourTemplate;

    public GameObject? colorContentPanel;

    /// <summary>There are no shapes: each colour is seen in the place of one.</summary>
    public bool isOnlyColor;

    /// <summary>The parts of the face that are seen on a shape; none for all of it.</summary>
    public List<string> shows = [];

    /// <summary>They are seen from near, with skin all around.</summary>
    public bool isNear;

    /// <summary>Which point of the face is in the middle, in the pixels of its pictures, and how large they are.</summary>
    public Vector2 lookAt = new(98, 88);

    public float zoom = 0.46f;

    private AvatarData Choice => avatarUIManagerReference.Choice;

    private int Shapes => isOnlyColor ? 0 : panelType switch
    {
        AvatarCustomizationPanels.HairCustomizationPanel => AvatarManager.HairSpriteData.Count,
        AvatarCustomizationPanels.EyebrowCustomizationPanel => AvatarManager.EyeBrowSpriteData.Count,
        AvatarCustomizationPanels.EyeCustomizationPanel => AvatarEmoteItemData.Sets,
        AvatarCustomizationPanels.NoseCustomizationPanel => AvatarManager.NoseSpriteData.Count,
        _ => OutfitItemData.Outfits,
    };

    private List<Color> Colours => panelType switch
    {
        AvatarCustomizationPanels.HairCustomizationPanel => AvatarManager.HairColorData,
        AvatarCustomizationPanels.EyebrowCustomizationPanel => AvatarManager.EyeBrowColorData,
        AvatarCustomizationPanels.EyeCustomizationPanel => AvatarManager.EyeColorData,
        AvatarCustomizationPanels.FaceCustomizationPanel => AvatarManager.FaceColorData,
        _ => [],
    };

    /// <summary>Takes over a choice that was made here. False if there is nothing of the kind to choose.</summary>
    internal bool Choose(int id, bool isColour)
    {
        if (id < 0 || id >= (isColour ? Colours.Count : Shapes))
            return false;

        Change(Choice, id, isColour);
        foreach (var option in Object.FindAll<CustomizationButton>())
            Dress(option);
        return true;
    }

    /// <summary>None for skin: that is only seen.</summary>
    internal string? NameOf(int id, bool isColour) => (isColour ? colourNames : shapeNames).ElementAtOrDefault(id);

    /// <summary>What the ear reads, one after the other: the page, and what is chosen here.</summary>
    internal string Describe()
    {
        var shape = Shapes > 0 ? NameOf(Choice.ShapeOn(panelType), isColour: false) : null;
        var colour = Colours.Count > 0 ? NameOf(Choice.ColourOn(panelType), isColour: true) : null;
        return string.Join(TextToSpeechManager.Gap, new[] { title, shape, colour }.Where(name => name is not null));
    }

    protected override void OnEnabled()
    {
        AvatarUIManager.OnAvatarCustomizationPanelHandler += GiveWay;
        for (var id = 0; id < Shapes; id++)
            Add(shapeTemplate, contentPanel, id, isColour: false, id == Choice.ShapeOn(panelType));
        for (var id = 0; id < Colours.Count; id++)
            Add(isOnlyColor ? shapeTemplate : colourTemplate!, isOnlyColor ? contentPanel : colorContentPanel!, id, isColour: true, id == Choice.ColourOn(panelType));
    }

    protected override void OnDisabled()
    {
        AvatarUIManager.OnAvatarCustomizationPanelHandler -= GiveWay;
        contentPanel.Clear();
        colorContentPanel?.Clear();
    }

    private void GiveWay(AvatarCustomizationPanels next) => Object.Shown = next == panelType;

    private void Change(AvatarData face, int id, bool isColour)
    {
        if (isColour)
            face.ColourOn(panelType) = id;
        else
            face.ShapeOn(panelType) = id;
    }

    private void Add(GameObject template, GameObject parent, int id, bool isColour, bool isChosen)
    {
        var option = template.Copy(parent).Get<CustomizationButton>()!;
        (option.customizationId, option.isColorButton, option.itemButton.isOn) = (id, isColour, isChosen);
        option.itemButton.Changed += isOn =>
        {
            if (!isOn)
                return;
            if (isColour)
                avatarUIManagerReference.SetColorData(id);
            else
                avatarUIManagerReference.SetCustomizationItem(id);
        };
        option.buttonImage?.colour = Colours[id];
        if (option.face is { } face)
        {
            face.Object.Scale = new Vector3(zoom * Art.PixelsPerUnit, zoom * Art.PixelsPerUnit, 1);
            face.Object.Position = new Vector3(face.PlaceOf(lookAt) * -zoom, 0);
            face.nearSprite?.Object.Shown = isNear;
            foreach (var part in face.Object.Branch().Where(part => shows.Count > 0 && part != face.Object))
                part.Shown = shows.Contains(part.Name);
        }

        Dress(option);
    }

    /// <summary>The face on it has all that the child has chosen, but for this one thing.</summary>
    private void Dress(CustomizationButton option)
    {
        if (option.face is not { } face)
            return;

        var changed = Choice.Copy();
        Change(changed, option.customizationId, option.isColorButton);
        face.Draw(changed);
        if (panelType == AvatarCustomizationPanels.OutfitCustomizationPanel)
            face.outfitSprite.art = AvatarManager.OutfitSpriteData.Find(changed.outfitID)![OutfitIcon];
    }
}

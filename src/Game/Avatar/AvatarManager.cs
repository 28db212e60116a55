namespace Lumenwise.Game.Avatar;

/// <summary>Keeps the faces, of which the first is the player's, and all that a face can be made of: tables by the numbers in <see cref="Avatar.AvatarData"/>.</summary>
public sealed class AvatarManager : Component
{
    private static readonly PerRun<Action?> onAvatarChanged = new();

    // The face that everybody begins with.
    public int defaultHairId = 10;
    public int defaultHairColorId = 8;
    public int defaultFaceColorId = 2;
    public int defaultEyeBrowId;
    public int defaultEyeBrowColorId = 8;
    public int defaultEyeId;
    public int defaultPupilColorId = 2;
    public int defaultNoseId;
    public int defaultoutFitId;

    public List<Art> hairSpriteData = [];
    public List<Color> hairColorData = [];

    /// <summary>Of face and hands.</summary>
    public List<Color> faceColorData = [];

    public List<Art> eyeBrowSpriteData = [];
    public List<Color> eyeBrowColorData = [];
    public AvatarEmoteItemData eyeSpriteData = new();
    public List<Color> eyeColorData = [];
    public List<Art> noseSpriteData = [];
    public OutfitItemData outfitSpriteData = new();
    public List<EmotesData> emoteData = [];

    private List<AvatarData> avatarData = [new()];

    public static ref List<AvatarData> AvatarData => ref AvatarManager.Instance.avatarData;

    /// <summary>The player has another face, or another child plays.</summary>
    public static ref Action? OnAvatarChanged => ref onAvatarChanged.Value;

    public static List<Art> HairSpriteData => AvatarManager.Instance.hairSpriteData;
    public static List<Color> HairColorData => AvatarManager.Instance.hairColorData;
    public static List<Color> FaceColorData => AvatarManager.Instance.faceColorData;
    public static List<Art> EyeBrowSpriteData => AvatarManager.Instance.eyeBrowSpriteData;
    public static List<Color> EyeBrowColorData => AvatarManager.Instance.eyeBrowColorData;
    public static AvatarEmoteItemData EyeSpriteData => AvatarManager.Instance.eyeSpriteData;
    public static List<Color> EyeColorData => AvatarManager.Instance.eyeColorData;
    public static List<Art> NoseSpriteData => AvatarManager.Instance.noseSpriteData;
    public static OutfitItemData OutfitSpriteData => AvatarManager.Instance.outfitSpriteData;
    public static List<EmotesData> EmotesData => AvatarManager.Instance.emoteData;

    /// <summary>What the player wears in the world. None where he isn't.</summary>
    public static PlayerAvatarManager? PlayerAvatarManager => Run.Current.Newest<Player>()?.Object.Get<PlayerAvatarManager>();

    private AvatarData Default => new()
    {
        hairID = defaultHairId,
        hairColorID = defaultHairColorId,
        faceColorID = defaultFaceColorId,
        eyeBrowID = defaultEyeBrowId,
        eyeBrowColorID = defaultEyeBrowColorId,
        eyeID = defaultEyeId,
        pupilColorID = defaultPupilColorId,
        noseID = defaultNoseId,
        outfitID = defaultoutFitId,
    };

    /// <summary>Gives the player the face that everybody begins with.</summary>
    public static void SetDefaultAvatarData() => Wear(AvatarManager.Instance.Default);

    /// <summary>The player looks so from now on, wherever he is seen.</summary>
    public static void Wear(AvatarData face)
    {
        AvatarData[0] = face.Copy();
        OnAvatarChanged?.Invoke();
    }

    /// <summary>The face with every number that a table has. Others come from newer games and other devices: in their place stands what everybody begins with.</summary>
    public static AvatarData Known(AvatarData face)
    {
        var (known, all) = (face.Copy(), AvatarManager.Instance);
        var usual = all.Default;
        Mend(ref known.hairID, all.hairSpriteData.Count, usual.hairID);
        Mend(ref known.hairColorID, all.hairColorData.Count, usual.hairColorID);
        Mend(ref known.faceColorID, all.faceColorData.Count, usual.faceColorID);
        Mend(ref known.eyeBrowID, all.eyeBrowSpriteData.Count, usual.eyeBrowID);
        Mend(ref known.eyeBrowColorID, all.eyeBrowColorData.Count, usual.eyeBrowColorID);
        Mend(ref known.pupilColorID, all.eyeColorData.Count, usual.pupilColorID);
        Mend(ref known.noseID, all.noseSpriteData.Count, usual.noseID);
        return known;

        static void Mend(ref int id, int count, int usual) => id = id >= 0 && id < count ? id : usual;
    }

    protected override void OnCreated() => avatarData[0] = Default;

    // Some knights are older.
    protected override void OnEnabled() => OnAvatarChanged?.Invoke();
}

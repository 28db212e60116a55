/*
 * Tests the mirror in which a child chooses a face: that its options can be touched, what is kept
 * after a yes, and what is forgotten otherwise. The constructor starts one run and opens the
 * mirror, so each test begins with an open mirror on a new folder. Touch taps real points of the
 * view, while some tests call the mirror's methods directly to choose quickly. The choice in the
 * mirror is compared with AvatarManager.AvatarData, which may change only when the child has
 * agreed.
 */
using Lumenwise.Game.Interface.Mirror;

namespace Lumenwise.Tests.Game;

public sealed class MirrorTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("mirror").FullName;
    private readonly Run run;
    private readonly AvatarUIManager mirror;

    public MirrorTests()
    {
        run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        mirror = run.Get<AvatarUIManager>("AvatarScreen");
        Open();
    }

    public void Dispose()
    {
        // The run ends first, because it works in the folder that is deleted next.
        run.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("HairTab", 12, 9)]
    [InlineData("BrowsTab", 4, 9)]
    [InlineData("EyesTab", 4, 6)]
    [InlineData("NoseTab", 5, 0)]
    [InlineData("OutfitTab", 3, 0)]
    [InlineData("SkinTab", 0, 7)]
    public void A_finger_reaches_every_shape_and_colour(string tab, int shapes, int colours)
    {
        Touch(run.Root.Find(tab)!);
        // The page's number is the index into the arrays below, so their order must follow the
        // enum: hair, brows, eyes, nose, outfit, skin. A -1 marks a page without such options.
        var page = (int)mirror.CurrentPanelType;
        var options = run.Root.FindAll<CustomizationButton>();
        Assert.Equal((shapes, colours), (options.Count(option => !option.isColorButton), options.Count(option => option.isColorButton)));

        // Backwards, so that the first option is touched after others were chosen. If it were
        // touched first, a touch without effect could pass unseen.
        foreach (var option in options.AsEnumerable().Reverse())
        {
            Touch(option.Object);
            var face = mirror.Choice;
            int[] chosen = option.isColorButton
                ? [face.hairColorID, face.eyeBrowColorID, face.pupilColorID, -1, -1, face.faceColorID]
                : [face.hairID, face.eyeBrowID, face.eyeID, face.noseID, face.outfitID, -1];
            // Each touched option must also start some speech, except on the skin page.
            Assert.Equal((option.customizationId, true), (chosen[page], run.Sound.IsAnyoneSpeaking || tab == "SkinTab"));
        }
    }

    [Fact]
    public void Only_what_the_child_has_said_yes_to_is_kept()
    {
        var before = Records.ToText(AvatarManager.AvatarData[0]);
        Assert.False(FirestoreManager.FirestoreDataStateChangeList[(int)FirestoreData.AvatarData]);
        Touch(run.Root.Find("EyesTab")!);
        run.Do(() => mirror.SetCustomizationItem(2));
        run.Do(() => mirror.SetColorData(1));
        // The portrait shows the new eyes at once, although nothing has been agreed to yet.
        Assert.Equal("avatar/eyes#male-asian-1", $"{run.Get<AvatarPortrait>("MirrorFace").eyeSprite.art}");
        Touch(run.Root.Find("LeaveMirror")!);
        // Leaving must neither change the kept record nor mark it as waiting to be sent.
        Assert.Equal((before, false, false), (Records.ToText(AvatarManager.AvatarData[0]), mirror.Object.IsActive, IsUnsent()));

        Open(); // it has forgotten what wasn't wanted
        Assert.Equal((AvatarCustomizationPanels.HairCustomizationPanel, before), (mirror.CurrentPanelType, Records.ToText(mirror.Choice)));

        Touch(run.Root.Find("EyesTab")!);
        run.Do(() => mirror.SetColorData(1));
        Touch(run.Root.Find("ThatIsMe")!);
        // "Not yet" leaves the mirror open and keeps the choice in it: the later yes saves colour
        // 1 without its being chosen again.
        Touch(run.Root.Find("MirrorNotYet")!);
        run.Advance(0.3);
        Assert.Equal((before, true), (Records.ToText(AvatarManager.AvatarData[0]), mirror.Object.IsActive));

        Touch(run.Root.Find("ThatIsMe")!);
        run.Advance(0.3);
        Touch(run.Root.Find("YesHello")!);
        Assert.Equal((1, false, true), (AvatarManager.AvatarData[0].pupilColorID, mirror.Object.IsActive, IsUnsent()));
        Assert.Equal(AvatarManager.EyeColorData[1], AvatarManager.PlayerAvatarManager!.eyesSprite.colour);

        static bool IsUnsent() => FirestoreManager.FirestoreDataStateChangeList[(int)FirestoreData.AvatarData];
    }

    [Fact]
    public void Who_comes_later_finds_his_own_face_in_it()
    {
        run.Do(() => mirror.SetCustomizationItem(3));
        Touch(run.Root.Find("LeaveMirror")!);
        // Puts another face on while the mirror is closed. Opening has to read it afresh, so the 3
        // chosen above must not show.
        AvatarManager.Wear(new() { hairID = 5, noseID = 4 });
        Open();
        Assert.Equal((5, 4), (mirror.Choice.hairID, mirror.Choice.noseID));
        Assert.Equal("avatar/hair#hair-5", $"{run.Get<AvatarPortrait>("MirrorFace").hairSprite.art}");

        run.Do(() => mirror.CurrentPanelType = AvatarCustomizationPanels.NoseCustomizationPanel);
        run.Do(() => mirror.SetColorData(2)); // a nose has no colour
        Assert.Equal((0, 0, 0, 0), (mirror.Choice.hairColorID, mirror.Choice.eyeBrowColorID, mirror.Choice.pupilColorID, mirror.Choice.faceColorID));
    }

    private void Open()
    {
        run.Call("AvatarScreen.Panel.Open");
        run.Frame(0.02);
        // The question must be closed whenever the mirror opens.
        Assert.False(run.Root.Find("IsThisYou")!.IsActive);
    }

    private void Touch(GameObject thing)
    {
        // Taps the middle of the thing as it lies in the view instead of calling its handler, so
        // the layout is tested too. It needs a Frame, which a thing that isn't laid out may lack.
        var at = thing.Frame!.InView.Middle;
        run.Tap(at.X, at.Y);
        run.Frame(0.02);
    }
}

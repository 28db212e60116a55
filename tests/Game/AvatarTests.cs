/*
 * Checks how the numbers in an AvatarData become pictures and colours, on the portraits of talk
 * and lessons as well as on the knight. Tests start a Story with a small scene, put a face on
 * through AvatarManager.Wear or AvatarPortrait.Draw, and compare the art names of the sprites. The
 * worn face and the tables are static members of AvatarManager, and they are read only once a run
 * has started. Saving is tested with two runs, one after the other, over the same folder.
 */
namespace Lumenwise.Tests.Game;

public sealed class AvatarTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so cases never share a folder or the faces
    /// saved in it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("avatar").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Every_face_has_all_its_pictures_with_every_feeling()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "own-face" }"""));
        var (portrait, knight) = (run.Get<AvatarPortrait>("OwnFace"), AvatarManager.PlayerAvatarManager!);
        var (hairs, noses, emotes) = (AvatarManager.HairSpriteData.Count, AvatarManager.NoseSpriteData.Count, AvatarManager.EmotesData.Count);
        HashSet<string> seen = [];
        // One number counts through hair, nose, eyes and outfit like the digits of a clock. With
        // 12 hairs and 5 noses, number 61 is hair 1, nose 0, eyes 1, outfit 0, and there are 720
        // faces in all.
        for (var number = 0; number < hairs * noses * 4 * 3; number++)
        {
            var face = new AvatarData { hairID = number % hairs, noseID = number / hairs % noses, eyeID = number / hairs / noses % 4, outfitID = number / hairs / noses / 4 };
            AvatarManager.Wear(face);
            Assert.Equal($"characters/knight#hair-{face.hairID}", $"{knight.hairSprite.art}");
            for (var emote = 0; emote < emotes; emote++)
            {
                portrait.Draw(face, emote);
                // Add returns false for a combination seen before, so two faces or two feelings
                // that look the same fail here.
                Assert.True(seen.Add(string.Join(' ', portrait.hairSprite.art, portrait.noseSprite.art, portrait.eyeSprite.art, portrait.outfitSprite.art, portrait.mouthSprite.art)));
            }
        }

        // The loop takes its bounds from the tables themselves, so a table that lost an entry
        // would only be noticed here.
        Assert.Equal((12, 5, 8), (hairs, noses, emotes));
        Assert.Equal([12, 9, 7, 9, 6], [knight.hairDirectionSpriteData.Count, AvatarManager.HairColorData.Count, AvatarManager.FaceColorData.Count, AvatarManager.EyeBrowColorData.Count, AvatarManager.EyeColorData.Count]);
    }

    /// <summary>
    /// In talk the picture follows eyeID, in a lesson eyeBrowID: eyes 2 with brows 0 are male-asian
    /// in talk but male in the lesson.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "male-2", "male-2")]
    [InlineData(1, 3, "female-2", "female-2")]
    [InlineData(2, 0, "male-asian-2", "male-2")]
    [InlineData(3, 0, "female-asian-2", "male-2")]
    [InlineData(9, 0, "male-1", "male-2")] // no such eyes: they stay as they were
    public void Eyes_are_the_child_s_own_in_talk_and_go_with_the_brows_in_a_lesson(int eyeID, int eyeBrowID, string inTalk, string inLesson)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "own-face", "AvatarEmote": { "face": "OwnFace" } }"""));
        AvatarManager.Wear(new() { eyeID = eyeID, eyeBrowID = eyeBrowID, outfitID = 3 });
        // PlaceHolderSetEmote is called without an argument, so the feeling is put into variable
        // 46 first. The lesson's call is handed the same 1 directly.
        run.Variables.Set(46, 1);
        run.Call("Speech/Face.EmoteManager.PlaceHolderSetEmote");
        run.Call("OwnFace.AvatarEmote.SetPlayerAvatarEmote", 1);
        Assert.Equal($"avatar/eyes#{inTalk}", $"{run.Get<AvatarPortrait>("MyFace").eyeSprite.art}");
        Assert.Equal($"avatar/eyes#{inLesson}", $"{run.Get<AvatarPortrait>("OwnFace").eyeSprite.art}");
        Assert.Equal("avatar/outfits#outfit1-1", $"{run.Get<AvatarPortrait>("OwnFace").outfitSprite.art}");
    }

    [Fact]
    public void The_player_shows_his_own_face_when_he_speaks_and_friends_show_theirs()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "mr-cubbs", "name": "MrCubbs", "Speaker": { "label": "Mr Cubbs", "portrait": "characters/mr-cubbs#portrait" } }"""));
        run.Play(new SpeechAction { isPlayerLine = true, text = "Hello!" });
        Assert.Equal((true, false), Shown());

        // A line with a speaker must both hide MyFace and enable the sign, so the two are compared
        // as a pair.
        run.Play(new SpeechAction { speaker = run.Root.Find("MrCubbs"), text = "Good morning!" });
        Assert.Equal((false, true), Shown());

        (bool, bool) Shown() => (run.Root.Find("MyFace")!.IsActive, run.Root.Find("Speech/Face")!.Get<Sign>()!.Enabled);
    }

    [Fact]
    public void Each_child_finds_its_own_face_again()
    {
        // The first run is disposed before the second starts, so the face can only come back
        // through the folder.
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", "")))
        {
            Assert.Equal((10, 8, 2, 0, 8, 0, 2, 0, 0), Face());
            AvatarManager.Wear(new() { hairID = 7, hairColorID = 1, faceColorID = 5, pupilColorID = 1, outfitID = 2 });
            run.Save(0);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", "")))
        {
            run.Load(0);
            var knight = AvatarManager.PlayerAvatarManager!;
            // The loaded face replaces the starting one as a whole: the brow colour is 0, as in
            // the worn AvatarData, not the 8 everybody begins with.
            Assert.Equal((7, 1, 5, 0, 0, 0, 1, 0, 2), Face());
            Assert.Equal(("characters/knight#hair-7", "characters/knight#body-2", AvatarManager.FaceColorData[5]), ($"{knight.hairSprite.art}", $"{knight.bodySprite.art}", knight.headSprite.colour));

            run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ann"))); // the first name is for whoever has played without one
            Assert.Equal(7, AvatarManager.AvatarData[0].hairID);
            run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ben")));
            Assert.Equal((10, 8, 2, 0, 8, 0, 2, 0, 0), Face());
            // The switch must also repaint the knight already standing there, not just change the
            // stored numbers.
            Assert.Equal(AvatarManager.EyeColorData[2], knight.eyesSprite.colour);
        }

        // The var pattern always matches; it only gives the value a name inside one expression,
        // and the default branch is never reached.
        static (int, int, int, int, int, int, int, int, int) Face() => AvatarManager.AvatarData[0] is var face
            ? (face.hairID, face.hairColorID, face.faceColorID, face.eyeBrowID, face.eyeBrowColorID, face.eyeID, face.pupilColorID, face.noseID, face.outfitID) : default;
    }

    [Fact]
    public void What_no_table_has_is_drawn_as_everybody_begins()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "own-face" }"""));
        // Skin 7, brow colour 9, pupils 6 and nose 5 each lie just one past the end of their
        // tables, -1 lies before the start and 99 far beyond.
        var face = new AvatarData { hairID = 99, hairColorID = -1, faceColorID = 7, eyeBrowColorID = 9, pupilColorID = 6, noseID = 5 };
        run.Get<AvatarPortrait>("OwnFace").Draw(face, 0);
        AvatarManager.Wear(face);
        // Hair 10 and skin colour 2 are the numbers of the starting face, not the first entries of
        // the tables.
        Assert.Equal("avatar/hair#hair-10", $"{run.Get<AvatarPortrait>("OwnFace").hairSprite.art}");
        Assert.Equal(AvatarManager.FaceColorData[2], AvatarManager.PlayerAvatarManager!.headSprite.colour);
        Assert.Equal(99, AvatarManager.AvatarData[0].hairID); // a newer game may know it
    }
}

/*
 * Checks how the numbers in an AvatarData become pictures and colours, on the knight who walks
 * about and on the portraits beside a talk or in a lesson. AvatarManager.Wear gives the player a
 * face, AvatarPortrait.Draw draws one with a feeling, and EmoteManager and AvatarEmote put a
 * feeling on a portrait. Game variable 46 carries the feeling of the line being spoken. The tests
 * build a small scene from JSON, change the face or the feeling and compare the names of the
 * pictures, written as file and group with a # between them.
 */
namespace Lumenwise.Tests.Game;

public sealed class AvatarTests : IDisposable
{
    /// <summary>
    /// Only the test that saves a face and opens the game again needs it.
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
        for (var number = 0; number < hairs * noses * 4 * 3; number++)
        {
            // Counts through all faces as a number whose digits are hair, nose, eyes and outfit.
            // With 12 hairs and 5 noses, number 100 is hair 4, nose 3, eyes 1 and outfit 0. That
            // makes 720 faces, each with 8 feelings.
            var face = new AvatarData { hairID = number % hairs, noseID = number / hairs % noses, eyeID = number / hairs / noses % 4, outfitID = number / hairs / noses / 4 };
            AvatarManager.Wear(face);
            Assert.Equal($"characters/knight#hair-{face.hairID}", $"{knight.hairSprite.art}");
            for (var emote = 0; emote < emotes; emote++)
            {
                portrait.Draw(face, emote);
                // Add is false for something already seen, so two drawings with the same five
                // pictures fail: a feeling that looks like another, or a part that doesn't change
                // with its number.
                Assert.True(seen.Add(string.Join(' ', portrait.hairSprite.art, portrait.noseSprite.art, portrait.eyeSprite.art, portrait.outfitSprite.art, portrait.mouthSprite.art)));
            }
        }

        // The loops take their ends from these tables, and an empty one would let them pass
        // without a look. So the sizes are checked, too.
        Assert.Equal((12, 5, 8), (hairs, noses, emotes));
        Assert.Equal([12, 9, 7, 9, 6], [knight.hairDirectionSpriteData.Count, AvatarManager.HairColorData.Count, AvatarManager.FaceColorData.Count, AvatarManager.EyeBrowColorData.Count, AvatarManager.EyeColorData.Count]);
    }

    [Theory]
    [InlineData(0, 0, "male-2", "male-2")]
    [InlineData(1, 3, "female-2", "female-2")]
    [InlineData(2, 0, "male-asian-2", "male-2")]
    [InlineData(3, 0, "female-asian-2", "male-2")]
    [InlineData(9, 0, "male-1", "male-2")] // no such eyes: they stay as they were
    public void Eyes_are_the_child_s_own_in_talk_and_go_with_the_brows_in_a_lesson(int eyeID, int eyeBrowID, string inTalk, string inLesson)
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "own-face", "AvatarEmote": { "face": "OwnFace" } }"""));
        // In a talk the eyes follow eyeID. In the lesson they follow eyeBrowID: with eyes 3 and
        // brows 0 the talk shows female-asian-2 and the lesson male-2.
        AvatarManager.Wear(new() { eyeID = eyeID, eyeBrowID = eyeBrowID, outfitID = 3 });
        // The talk reads its feeling from this variable, while the lesson is given the same 1 as
        // an argument.
        run.Variables.Set(46, 1);
        run.Call("Speech/Face.EmoteManager.PlaceHolderSetEmote");
        run.Call("OwnFace.AvatarEmote.SetPlayerAvatarEmote", 1);
        Assert.Equal($"avatar/eyes#{inTalk}", $"{run.Get<AvatarPortrait>("MyFace").eyeSprite.art}");
        Assert.Equal($"avatar/eyes#{inLesson}", $"{run.Get<AvatarPortrait>("OwnFace").eyeSprite.art}");
        Assert.Equal("avatar/outfits#outfit1-1", $"{run.Get<AvatarPortrait>("OwnFace").outfitSprite.art}");
    }

    [Fact]
    public void Whoever_writes_talks_sees_each_feeling_on_a_face_that_is_always_the_same()
    {
        // The lists are out of order on purpose for the checks: hair-7 stands at the end and a
        // female-3 among male eyes, so a picture shows which place in which list it was taken
        // from.
        using var run = Story.Start(("QEV_PlayerHome", """
            { "template": "own-face", "EmoteManager": {
              "previewIndex": 4, "emoteAvatar": "OwnFace", "face": "OwnFace", "portrait": "Nobody",
              "hairSpriteData": [ "avatar/hair#hair-6", "avatar/hair#hair-1", "avatar/hair#hair-2", "avatar/hair#hair-3", "avatar/hair#hair-7" ], "noseSpriteData": [ "avatar/face#nose-2" ],
              "eyeSpriteData": { "maleSprite": [ "avatar/eyes#male-0", "avatar/eyes#male-1", "avatar/eyes#male-2", "avatar/eyes#female-3", "avatar/eyes#male-4" ] },
              "outfitSpriteData": { "outfit1": [ "avatar/outfits#outfit1-0", "avatar/outfits#outfit1-1", "avatar/outfits#outfit1-2", "avatar/outfits#outfit2-3" ] } } },
            { "name": "Nobody", "Sign": {} }
            """));
        var face = run.Get<AvatarPortrait>("OwnFace");
        AvatarManager.Wear(new() { hairID = 3, hairColorID = 1, noseID = 1, faceColorID = 5 });
        face.Draw(AvatarManager.AvatarData[0], 0);

        run.Call("OwnFace.EmoteManager.PreviewEmote");
        // Feeling 4 takes the hair at place 4, counted from zero, but the eyes and the outfit at
        // place 3.
        Assert.Equal(["avatar/hair#hair-7", "avatar/face#brow-surprised", "avatar/eyes#female-3", "avatar/face#nose-2", "avatar/face#mouth-surprised", "avatar/outfits#outfit2-3"], Parts());
        // The hair has colour 8 although the child wears 1, while the skin keeps the child's own
        // colour 5.
        Assert.Equal((AvatarManager.HairColorData[8], AvatarManager.FaceColorData[5]), (face.hairSprite.colour, face.handSprite.colour));

        // Feeling 5 is beyond the five hairs and gives the first, hair-6. The eyes come from place
        // 4, and the outfit stays with the last of its four.
        run.Variables.Set(46, 5);
        run.Call("OwnFace.EmoteManager.SetPlayerEmote");
        Assert.Equal(["avatar/hair#hair-6", "avatar/face#brow-sad", "avatar/eyes#male-4", "avatar/face#nose-2", "avatar/face#mouth-sad", "avatar/outfits#outfit2-3"], Parts());

        IEnumerable<string> Parts() => new[] { face.hairSprite, face.eyeBrowSprite, face.eyeSprite, face.noseSprite, face.mouthSprite, face.outfitSprite }.Select(part => $"{part.art}");
    }

    [Fact]
    public void A_feeling_lasts_for_one_line()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Greeting", "ActionList": { "actions": [ { "ActionPlayList": { "list": "say", "with": [ "Knight", "Ah." ] } } ] } }"""));
        run.Play(new ActionSpeech { isPlayerLine = true, emoteIndex = 5, text = "Brrr!" });
        Assert.Equal((5, 1), (run.Variables.GetInt(46), run.Variables.GetInt(47)));

        // This line names no feeling, so variable 46 must go back to 0 and not leave the speaker
        // sad. Variable 47 keeps its value.
        run.Root.Find("Greeting")!.Get<ActionList>()!.Play();
        run.Frame(0.02);
        Assert.Equal((0, 1), (run.Variables.GetInt(46), run.Variables.GetInt(47)));
    }

    [Fact]
    public void The_player_shows_his_own_face_when_he_speaks_and_friends_show_theirs()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "mr-cubbs", "name": "MrCubbs", "Speaker": { "label": "Mr Cubbs", "portrait": "characters/mr-cubbs#portrait" } }"""));
        run.Play(new SpeechAction { isPlayerLine = true, text = "Hello!" });
        Assert.Equal((true, false), Shown());

        run.Play(new SpeechAction { speaker = run.Root.Find("MrCubbs"), text = "Good morning!" });
        Assert.Equal((false, true), Shown());

        (bool, bool) Shown() => (run.Root.Find("MyFace")!.IsActive, run.Root.Find("Speech/Face")!.Get<Sign>()!.Enabled);
    }

    [Fact]
    public void Pictures_of_the_player_change_with_his_face()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "name": "Photo", "at": [6.4, 3.6], "Picture": { "art": "stories/guardian-trees", "order": 900 } }"""));
        run.Drawing += static () => { };
        // The last face has numbers that no table holds. The picture must then show whatever the
        // knight himself falls back to.
        foreach (var face in new AvatarData[] { new() { faceColorID = 6, hairID = 7, hairColorID = 3, outfitID = 2 }, new() { faceColorID = 0, hairID = 4 }, new() { faceColorID = 99, outfitID = 99 } })
        {
            AvatarManager.Wear(face);
            run.Frame(0.02);
            var costume = run.Stage.Painting.Strokes.ToArray().Select(stroke => stroke.Look).OfType<Art>().Single(art => art.File.Name == "stories/guardian-trees").Costume!;
            var knight = AvatarManager.PlayerAvatarManager!;
            // Compares each part of the painted picture with what the knight wears, in group and
            // colour, so the two can't drift apart.
            foreach (var (usual, worn) in new[] { ("skin", knight.headSprite), ("bare-hand", knight.handSprite), ("hair-0", knight.hairSprite), ("iris", knight.eyesSprite), ("body", knight.bodySprite), ("cape", knight.capeSprite) })
                Assert.Equal((worn.art!.Group, worn.colour), costume.Find(usual));
        }
    }

    [Fact]
    public void Each_child_finds_its_own_face_again()
    {
        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", "")))
        {
            Assert.Equal((10, 8, 2, 0, 8, 0, 2, 0, 0), Face());
            // The numbers left out are 0 and not those everybody begins with: the brow colour is 0
            // after loading, though it was 8 before.
            AvatarManager.Wear(new() { hairID = 7, hairColorID = 1, faceColorID = 5, pupilColorID = 1, outfitID = 2 });
            run.Save(0);
        }

        using (var run = Story.StartIn(folder, ("QEV_PlayerHome", "")))
        {
            run.Load(0);
            var knight = AvatarManager.PlayerAvatarManager!;
            Assert.Equal((7, 1, 5, 0, 0, 0, 1, 0, 2), Face());
            Assert.Equal(("characters/knight#hair-7", "characters/knight#body-2"), ($"{knight.hairSprite.art}", $"{knight.bodySprite.art}"));
            Assert.All([knight.headSprite, knight.handSprite, knight.farHandSprite], skin => Assert.Equal(AvatarManager.FaceColorData[5], skin.colour));

            run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ann"))); // the first name is for whoever has played without one
            // Ann is the first name, so she takes over the face that was worn without one. Ben,
            // the second, begins with the usual face, and the knight has to change with him.
            Assert.Equal(7, AvatarManager.AvatarData[0].hairID);
            run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Ben")));
            Assert.Equal((10, 8, 2, 0, 8, 0, 2, 0, 0), Face());
            Assert.Equal(AvatarManager.EyeColorData[2], knight.eyesSprite.colour);
        }

        // The order is hair, hair colour, skin, brows, brow colour, eyes, eye colour, nose,
        // outfit.
        static (int, int, int, int, int, int, int, int, int) Face() => AvatarManager.AvatarData[0] is var face
            ? (face.hairID, face.hairColorID, face.faceColorID, face.eyeBrowID, face.eyeBrowColorID, face.eyeID, face.pupilColorID, face.noseID, face.outfitID) : default;
    }

    [Fact]
    public void What_no_table_has_is_drawn_as_everybody_begins()
    {
        using var run = Story.Start(("QEV_PlayerHome", """{ "template": "own-face" }"""));
        // Most of these lie just beyond their table: there are 7 skin colours, so 7 is the first
        // that is missing, and -1 lies below the first hair colour. Hair and skin are then drawn
        // as number 10 and colour 2, with which a new child begins.
        var face = new AvatarData { hairID = 99, hairColorID = -1, faceColorID = 7, eyeBrowColorID = 9, pupilColorID = 6, noseID = 5 };
        run.Get<AvatarPortrait>("OwnFace").Draw(face, 0);
        AvatarManager.Wear(face);
        Assert.Equal("avatar/hair#hair-10", $"{run.Get<AvatarPortrait>("OwnFace").hairSprite.art}");
        Assert.Equal(AvatarManager.FaceColorData[2], AvatarManager.PlayerAvatarManager!.headSprite.colour);
        // Only the drawing falls back. The number itself is kept as it was given.
        Assert.Equal(99, AvatarManager.AvatarData[0].hairID); // a newer game may know it
    }
}

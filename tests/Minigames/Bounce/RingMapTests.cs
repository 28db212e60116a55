/*
 * Checks the reader of tile maps and the ciphers that hide maps. The first tests wrap a few lines
 * of XML with Map, give them to the reader of a running game, and look at the message it returns
 * and at its layers, objects and paths. The later ones compare BlockCipher with the AES of .NET,
 * then take shipped maps through StringCipher, a game that loads an enciphered level, and the
 * manager that writes enciphered maps into a folder.
 */
using System.Security.Cryptography;
using Lumenwise.Minigames.Bounce.Maps;

namespace Lumenwise.Tests.Minigames;

/// <summary>What the reader of tile maps understands, and what it refuses.</summary>
public sealed class RingMapTests
{
    private const string Four = "AQAAAAAAAAAAAAAAAQAAgA=="; // tiles 1, 0, 0 and a turned 1

    [Theory]
    [InlineData("""<data encoding="base64">AQAAAAAAAAAAAAAAAQAAgA==</data>""", "")]
    [InlineData("""<data><tile gid="1"/><tile gid="0"/><tile gid="0"/><tile gid="2147483649"/></data>""", "")]
    [InlineData("""<data encoding="csv">1,0,0,1</data>""", "Unsupported format error.")]
    [InlineData("""<data encoding="base64" compression="gzip">AQAA</data>""", "Unsupported format error.")]
    public void Layers_come_as_text_or_as_numbers(string data, string mistake)
    {
        using var game = new RingGame(1);
        var reader = game.Run.Newest<tmxMapReader>()!;
        game.Run.Do(() => Assert.StartsWith(mistake, reader.ImportTMX(Map($"""<layer name="new" width="2" height="2">{data}</layer>"""))));
        if (mistake == "")
            Assert.Equal([1, 0, 0, 2147483649], reader.Layers["new"].tiles);
    }

    [Fact]
    public void Whatever_does_not_fit_is_told()
    {
        using var game = new RingGame(1);
        var reader = game.Run.Newest<tmxMapReader>()!;
        game.Run.Do(() =>
        {
            // The layer names its width but no height, so its four tiles can't be laid out.
            Assert.Equal("Layer \"new\" has invalid dimensions", reader.ImportTMX(Map($"""<layer name="new" width="2"><data encoding="base64">{Four}</data></layer>""")));
            Assert.StartsWith("ImportTMX only supports", reader.ImportTMX(Map("", """ orientation="hexagonal" """)));
            Assert.Equal("", reader.ImportTMX(Map("", """ orientation="staggered" """)));
        });
        // The given file takes the place of the shipped Level1.tmx, so the message of the reader
        // has to become an exception while the game starts.
        Assert.Throws<ContentException>(() => new RingGame(1, files: ("levels/Level1.tmx", Map("", """ orientation="hexagonal" """)))); // nobody is left in an empty level
    }

    [Fact]
    public void Things_of_a_map_are_named_spread_and_outlined()
    {
        using var game = new RingGame(1);
        var reader = game.Run.Newest<tmxMapReader>()!;
        game.Run.Do(() => reader.ImportTMX(Map("""
            <objectgroup name="more">
              <object name="SubWater" x="0" y="40" width="120" height="80"/>
              <object name="Ring" type="my ring_small one" x="0" y="0" width="80" height="40"/>
              <object name="Ring" type="ring_small ring_big" x="0" y="0" width="40" height="79"/>
            </objectgroup>
            <objectgroup name="tile"><object x="0" y="0"/><object x="40" y="0"><polyline points="0,0 40,0 40,80"/></object><object x="0" y="0"/></objectgroup>
            """)));

        var things = reader.ObjectGroups["more"].objects;
        // The water measures 120 by 80, which is 3 by 2 cells of 40; it stays in the list itself,
        // and its six cells follow it column by column.
        Assert.Equal(9, things.Count); // the water, its six cells, and two rings
        Assert.Equal([(0, 40), (0, 40), (0, 80), (40, 40), (40, 80), (80, 40), (80, 80)], things.Take(7).Select(thing => (thing.x, thing.y)));
        // A thing without a type gets "type". A known word is found amid others, and ring_big wins
        // over ring_small. Sizes are cut to whole cells: a height of 79 makes 1.
        Assert.Equal([("type", 3, 2), ("ring_small", 2, 1), ("ring_big", 1, 1)], new[] { things[0], things[7], things[8] }.Select(thing => (thing.type, thing.widthByCell, thing.heightByCell)));

        var paths = game.Run.Get<PolygonCollider>("Ground").paths;
        // Each object gives one path, even without a polyline; such a path is empty but keeps its
        // place.
        Assert.Equal([0, 3, 0], paths.Select(path => path.Count));
        // Points are added to the place of their object, divided by 40, and turned upside down: 40
        // + 40 and 80 become 2 and -2.
        Assert.Equal([new(1, 0), new(2, 0), new(2, -2)], paths[1]);
    }

    /// <summary>The short blocks are those that .NET knows, too.</summary>
    [Theory]
    [InlineData(16)]
    [InlineData(24)]
    [InlineData(32)]
    public void The_cipher_is_the_known_one(int keySize)
    {
        // 100 bytes don't fill whole blocks of 16, so the padding of the last block is compared,
        // too.
        var (key, start, plain) = (RandomNumberGenerator.GetBytes(keySize), RandomNumberGenerator.GetBytes(16), RandomNumberGenerator.GetBytes(100));
        using var known = Aes.Create();
        known.Key = key;
        var cipher = new BlockCipher(key, 16);

        Assert.Equal(known.EncryptCbc(plain, start), cipher.Encrypt(plain, start));
        Assert.Equal(plain, cipher.Decrypt(known.EncryptCbc(plain, start), start));
    }

    [Fact]
    public void A_map_can_be_enciphered()
    {
        const string Key = "round and round";
        var text = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "bundles/bounce/levels/Level1.tmx"));
        var cipher = StringCipher.Encrypt(text, Key);

        // The same text and key give another cipher each time, so a test can compare only what
        // comes out of Decrypt, not the cipher with a noted one.
        Assert.NotEqual(cipher, StringCipher.Encrypt(text, Key));
        Assert.Equal(text, StringCipher.Decrypt(cipher, Key));
        Assert.Throws<CryptographicException>(() => StringCipher.Decrypt("AAAA", Key));

        // The option is put in behind exactly this text, so the spacing in Play.json matters here.
        var scene = File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "bundles/bounce/scenes/Play.json")).Replace("\"autoLoad\": true,", "\"autoLoad\": true, \"EncryptInput\": true,");
        // With two dollar signs only doubled braces take a value; the single ones belong to the
        // JSON.
        var maps = $$"""{ "name": "Maps", "LevelDataAssetManager": { "EncryptKey": "{{Key}}", "LevelAssets": [ "levels/secret.txt" ] } }""";
        using var game = new RingGame(1, files: [("scenes/Play.json", scene), ("templates/ring-maps.json", maps), ("levels/secret.txt", cipher)]);
        Assert.Equal(3, game.Rules.RingNumber);
    }

    [Fact]
    public void Makers_find_their_enciphered_maps_beside_the_players_files()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new RingGame(1, dataFolder: folder))
        {
            var (maps, trial) = (game.Run.Newest<LevelDataAssetManager>()!, new testEncrypt { textInput = "levels/Level2.tmx" });
            game.Run.Do(() =>
            {
                // The key has to be set before EncryptMaps, for the files are deciphered with it
                // below.
                maps.EncryptKey = "up and down";
                maps.EncryptMaps();
                game.Run.Scenes.Current.Add(trial).Run();
            });

            var texts = Directory.GetFiles(Path.Combine(folder, "maps")).ToDictionary(file => Path.GetFileName(file), File.ReadAllText);
            Assert.Equal(30, texts.Count);
            Assert.Equal(maps.Read("levels/Level1.tmx"), StringCipher.Decrypt(texts["Level1.txt"], "up and down"));
            Assert.Equal((texts["Level2.txt"], maps.Read("levels/Level2.tmx")), (trial.code, trial.output));
        }

        // Comes after the block of the game, so that the game is disposed before its folder goes.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The tests reckon with its tiles of 40. What is passed as more stands inside the opening tag
    /// and has to begin with a space.
    /// </summary>
    private static string Map(string inside, string more = "") => $"""<map width="2" height="2" tilewidth="40" tileheight="40"{more}>{inside}</map>""";
}

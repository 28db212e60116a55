/*
 * Pins down how Config turns a text into named entries and back into lines. One test reads a text,
 * one sets entries again and one takes values as lists, each on a Config of its own.
 */
using Corvane.Kindling.Framework;

namespace Lumenwise.Tests.Minigames;

public sealed class ToolkitConfigTests
{
    [Fact]
    public void Entries_are_read_from_a_text()
    {
        // Blanks around a name or value go, and the first = divides them, so tune holds "a=1 b=2".
        // An entry without = is there with no value, so asking for quiet gives null and not the
        // fallback.
        var config = new Config(" Lives = 3 | tune=a=1 b=2|quiet", "|,");

        Assert.Equal(3, config.GetInt("LIVES", 7));
        Assert.Equal("a=1 b=2", config.GetString("tune", "none"));
        Assert.Null(config.GetString("quiet", "not asked for"));
        Assert.Equal("other", config.GetString("missing", "other"));
        Assert.Equal("Lives=3\ntune=a=1 b=2\nquiet=", config.ToString());
        Assert.Throws<FormatException>(() => config.GetInt("tune", 1));
    }

    [Fact]
    public void What_is_set_again_keeps_its_place_and_spelling()
    {
        var config = new Config();

        config.Set("Coins=1");
        config.Set("coins=2");
        config.SetString("name", "");
        config.SetBool("isOpen", true);
        config.Set("half=");

        // An empty value leaves no entry, so neither name nor half is written.
        Assert.Equal("Coins=2\nisOpen=True", config.ToString());
        Assert.True(config.GetBool("ISOPEN", false));
    }

    [Fact]
    public void Values_can_be_lists()
    {
        var config = new Config("red=1,0,0;at=1.5,-2;alone=4;inner=[a=1],[b=2];counts=1,2,3", ";");

        // With three parts given, the alpha is expected to be the fallback's 127.
        Assert.Equal(new Color(255, 0, 0, 127), config.GetColor("red", new Color(9, 9, 9, 127)));
        Assert.Equal(new Vector2(1.5f, -2), config.GetVector2("at", default));
        // One number is too few for a vector, so the fallback comes back whole.
        Assert.Equal(Vector2.One, config.GetVector2("alone", Vector2.One));
        Assert.Equal("a=1\nb=2", config.GetProperties("inner")?.ToString());
        Assert.Null(config.GetProperties("alone"));
        Assert.Equal([1, 2, 3], config.GetIntData("counts")!);
        Assert.Null(config.GetFloatData("missing"));
    }
}

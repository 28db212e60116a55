/*
 * Checks how CloudSettings reads its file and how a device keeps secret keys on the disk. The
 * settings tests write a temporary file and compare the values, or the message of the exception.
 * The others work on the file "secrets" in a device's folder, mostly putting it there before the
 * device is made. A new TestCloud already has device-0, so the next device finds its files in
 * device-1. Whatever can't be read must count as no key, never as an error.
 */
using System.Text;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Cloud;

public sealed class SettingsTests
{
    [Fact]
    public void Are_read_from_a_file_and_the_environment()
    {
        var file = Path.GetTempFileName();
        try
        {
            File.WriteAllText(file, """{ "project": "village", "timeOut": 5, /* seconds */ "probe": "https://example.com" }""");
            Environment.SetEnvironmentVariable("LUMENWISE_PROBE", "https://example.org");
            var settings = CloudSettings.Read(file);
            // The file says example.com and the environment example.org: the environment wins. The
            // comment within the JSON must not disturb the reading.
            Assert.Equal(("village", 5, "https://example.org"), (settings.Project, settings.TimeOut.TotalSeconds, settings.Probe));
        }
        finally
        {
            // The variable holds for the whole process, so it would reach the settings that other
            // tests read.
            Environment.SetEnvironmentVariable("LUMENWISE_PROBE", null);
            File.Delete(file);
        }
    }

    [Theory]
    [InlineData("""{ "projekt": "village" }""", "There is no setting \"projekt\".")]
    [InlineData("""{ "timeOut": "soon" }""", "\"timeOut\" must be a whole number, not \"soon\".")]
    [InlineData("""{ "accounts": "htps:/example.com" }""", "\"accounts\" must be an address like https://example.com, not \"htps:/example.com\".")]
    [InlineData("""{ "accounts": "https://example.com" }""", "\"functions\" must be set where \"accounts\" is.")]
    [InlineData("{\n\"key\" \"4711\" }", "Line 2 can't be read.")]
    [InlineData("""{ "key": "1", "key": "2" }""", "A setting stands there twice.")]
    [InlineData("", "Line 1 can't be read.")]
    [InlineData("null", "The file holds no settings.")]
    public void Mistakes_are_told(string text, string told)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);

        Assert.Equal(told, Assert.Throws<InvalidDataException>(() => CloudSettings.Read(file)).Message);

        File.Delete(file);
    }

    [Fact]
    public void A_secret_key_is_the_owners_alone()
    {
        using var cloud = new TestCloud();
        var file = Path.Combine(cloud.Folder, "device-1", "secrets");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, """{"ann@example.com":"garden42"}"""); // as older versions did
        var secrets = cloud.NewDevice().Secrets;
        // Checked before anything is stored, so getting the Secrets must already have replaced the
        // readable text.
        Assert.DoesNotContain("garden42", File.ReadAllText(file));
        secrets.Store("bob@example.com", "meadow17");

        Assert.Equal("garden42", secrets.Read("ann@example.com"));
        // Neither the file nor the ".key" beside it may show an address or a key. Outside Windows,
        // the mode must also let the owner alone read and write.
        foreach (var own in (string[])[file, $"{file}.key"])
        {
            Assert.DoesNotMatch("example|garden|meadow", File.ReadAllText(own));
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(own));
        }

        secrets.Remove("ann@example.com");
        Assert.Null(secrets.Read("ann@example.com"));
        Assert.Equal("meadow17", secrets.Read("bob@example.com"));
    }

    /// <summary>Settings may come along with somebody else's saved game.</summary>
    [Fact]
    public void Another_service_gets_no_secret_key()
    {
        using var cloud = new TestCloud();
        using var other = new TestCloud(values: ("accounts", "https://stranger.example"));
        cloud.Device.Secrets.Store("ann@example.com", "garden42");
        // Everything is copied, the ".key" file too, so only the different "accounts" address sets
        // the two apart. The copies must lie in device-1 before NewDevice makes the device that is
        // to find them.
        foreach (var file in Directory.GetFiles(Path.Combine(cloud.Folder, "device-0")))
            File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(other.Folder, "device-1")).FullName, Path.GetFileName(file)));
        var gift = other.NewDevice().Secrets;
        Assert.Null(gift.Read("ann@example.com"));

        gift.Store("ann@example.com", "meadow17");
        Assert.Equal("meadow17", gift.Read("ann@example.com"));
        // Storing under the other address has left the first cloud's key as it was.
        Assert.Equal("garden42", cloud.Device.Secrets.Read("ann@example.com"));
    }

    /// <summary>A virus scanner reads what has just been written.</summary>
    [Fact]
    public void A_secret_key_that_another_program_holds_is_waited_for()
    {
        using var cloud = new TestCloud();
        var secrets = cloud.NewDevice().Secrets;
        secrets.Store("ann@example.com", "garden42");
        var held = new FileStream(Path.Combine(cloud.Folder, "device-1", "secrets"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // Lets go after 300 real milliseconds, from another thread, because Store keeps this one
        // busy until it can get at the file.
        _ = Task.Delay(300).ContinueWith(_ => held.Dispose(), TaskScheduler.Default);
        secrets.Store("bob@example.com", "meadow17");
        // The old key must still be there: a Store that took the held file for an empty one would
        // have lost it.
        Assert.Equal(("garden42", "meadow17"), (secrets.Read("ann@example.com"), secrets.Read("bob@example.com")));
    }

    /// <summary>It belongs to the computer's master, or the disk fails. The game starts all the same, and the player signs in once more.</summary>
    [Fact]
    public void Where_the_secret_keys_can_t_be_read_new_ones_are_kept()
    {
        using var cloud = new TestCloud();
        var file = Path.Combine(cloud.Folder, "device-1", "secrets");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // A link to itself can't be opened by anybody, not even an administrator, whom file
        // permissions might not stop.
        File.CreateSymbolicLink(file, file);
        var secrets = cloud.NewDevice().Secrets;
        Assert.Null(secrets.Read("ann@example.com"));

        secrets.Store("ann@example.com", "garden42");
        Assert.Equal("garden42", secrets.Read("ann@example.com"));

        // Writing through the link would fail, so Store must have put a real file in its place.
        // The same object then reads the damage and gives null, not the key that it stored before.
        File.WriteAllText(file, "cut off");
        Assert.Null(secrets.Read("ann@example.com"));
    }

    /// <summary>A power failure has left half of it, or the disk has changed a letter; also in the form that older versions wrote.</summary>
    [Theory]
    [InlineData("cut off")]
    [InlineData("""{"ann@example.com":"gardenÿ42"}""")] // no text begins like this byte
    [InlineData("""{"ann@example.com":{"garden":42}}""")]
    public void Where_the_secret_keys_are_damaged_there_are_none(string text)
    {
        using var cloud = new TestCloud();
        var file = Path.Combine(cloud.Folder, "device-1", "secrets");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Latin1 writes ÿ as the single byte FF, which UTF-8 never contains. The third text is
        // valid JSON, but holds an object where a key should be.
        File.WriteAllText(file, text, Encoding.Latin1);
        var secrets = cloud.NewDevice().Secrets;
        Assert.Null(secrets.Read("ann@example.com"));

        secrets.Store("bob@example.com", "meadow17");
        // Damaged once more behind the back of an object that has just stored a key. It must not
        // answer from memory, and its next Store has to begin a new file.
        File.WriteAllText(file, text, Encoding.Latin1);
        Assert.Null(secrets.Read("bob@example.com"));
        secrets.Store("ann@example.com", "garden42");
        Assert.Equal("garden42", secrets.Read("ann@example.com"));
    }
}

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
            Assert.Equal(("village", 5, "https://example.org"), (settings.Project, settings.TimeOut.TotalSeconds, settings.Probe));

            File.WriteAllText(file, """{ "projekt": "village" }""");
            Assert.Contains("projekt", Assert.Throws<InvalidDataException>(() => CloudSettings.Read(file)).Message);
        }
        finally
        {
            Environment.SetEnvironmentVariable("LUMENWISE_PROBE", null);
            File.Delete(file);
        }
    }

    [Fact]
    public void A_secret_key_is_the_owners_alone()
    {
        using var cloud = new TestCloud();
        var secrets = cloud.Device.Secrets;
        secrets.Store("ann@example.com", "garden42");
        secrets.Store("bob@example.com", "meadow17");

        Assert.Equal("garden42", secrets.Read("ann@example.com"));
        if (!OperatingSystem.IsWindows())
        {
            var file = Path.Combine(cloud.Folder, "device-0", "secrets");
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        }

        secrets.Remove("ann@example.com");
        Assert.Null(secrets.Read("ann@example.com"));
        Assert.Equal("meadow17", secrets.Read("bob@example.com"));
    }
}

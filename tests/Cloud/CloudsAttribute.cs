using System.Reflection;
using Xunit.Sdk;

namespace Lumenwise.Tests.Cloud;

/// <summary>Runs a test on the cloud inside the program, and on the service's emulators where they run. Both have to pass it.</summary>
internal sealed class CloudsAttribute : DataAttribute
{
    public override IEnumerable<object[]> GetData(MethodInfo test) =>
        TestCloud.HasEmulators ? [["inside"], ["emulators"]] : [["inside"]];
}

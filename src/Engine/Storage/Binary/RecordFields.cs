using System.Reflection;

namespace Lumenwise.Engine.Storage.Binary;

/// <summary>What of a type is stored: all its fields, in their order.</summary>
internal static class RecordFields
{
    public static FieldInfo[] Of(Type type) => type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}

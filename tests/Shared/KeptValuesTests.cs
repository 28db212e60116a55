using System.Collections;
using System.Reflection;

namespace Lumenwise.Tests;

/// <summary>Each floor's tests look through the classes of that floor and of those below.</summary>
public sealed class KeptValuesTests
{
    [Fact]
    public void Nothing_is_kept_outside_a_run() => Assert.Equal(
        ["Run.current"],
        from file in Directory.GetFiles(AppContext.BaseDirectory, "Lumenwise.*.dll")
        where !file.Contains(".Tests.")
        from type in Assembly.LoadFrom(file).GetTypes()
        where !type.FullName!.Contains('<') // made by the compiler
        from field in type.GetRuntimeFields()
        where field.IsStatic && !field.IsLiteral && !(field.IsInitOnly && IsFixed(field.FieldType))
        select $"{type.Name}.{field.Name}");

    // A readonly list can still be added to.
    private static bool IsFixed(Type type) =>
        type.Name is "PerRun`1" or "PerVisit`1" || type.GenericTypeArguments.All(IsFixed) && type.Namespace switch
        {
            "System.Collections.Frozen" or "System.Collections.Immutable" => true,
            var own when !own!.StartsWith("System") => type.IsValueType || type.GetRuntimeFields().All(IsFixed),
            _ => type == typeof(string) || !type.IsAssignableTo(typeof(IEnumerable)),
        };

    private static bool IsFixed(FieldInfo field) => field.IsStatic || field.IsInitOnly && IsFixed(field.FieldType);
}

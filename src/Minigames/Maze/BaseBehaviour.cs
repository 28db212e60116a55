using System.Collections;
using System.Reflection;

namespace Mirewold;

/// <summary>A component of the maze that lets go of everything when it ends.</summary>
public abstract class BaseBehaviour : Component
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    protected override void OnDestroyed() => Release(this, typeof(BaseBehaviour));

    /// <summary>Empties the lists and forgets the references that the classes below this base have.</summary>
    public static void Release(Component component, Type above)
    {
        for (var type = component.GetType(); type != above; type = type.BaseType!)
            foreach (var field in type.GetFields(Own))
            {
                if (field.FieldType.IsPrimitive)
                    continue;

                var held = field.GetValue(component);
                if (held is IDictionary entries)
                    entries.Clear();
                else if (held is IList { IsFixedSize: false } items)
                    items.Clear();
                if (!field.IsInitOnly)
                    field.SetValue(component, null);
            }
    }
}

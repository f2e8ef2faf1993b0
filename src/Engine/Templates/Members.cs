using System.Collections.Concurrent;
using System.Reflection;

namespace Saltmere.Engine;

/// <summary>Follows from other members: templates may set it, copies of the component leave it out.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class DerivedAttribute : Attribute;

/// <summary>A public field or property of a component that templates can set and copies carry over.</summary>
public sealed class Member
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    internal Member(MemberInfo info)
    {
        field = info as FieldInfo;
        property = info as PropertyInfo;
        Name = info.Name;
        Type = field?.FieldType ?? property!.PropertyType;
        IsDerived = info.IsDefined(typeof(DerivedAttribute));
    }

    public string Name { get; }

    public Type Type { get; }

    public bool IsDerived { get; }

    public object? Get(object target) =>
        field != null ? field.GetValue(target) : property!.GetValue(target);

    public void Set(object target, object? value)
    {
        if (field != null)
            field.SetValue(target, value);
        else
            property!.SetValue(target, value);
    }
}

/// <summary>The members of component types, looked up by name without regard to letter case.</summary>
public static class Members
{
    private static readonly ConcurrentDictionary<Type, IReadOnlyDictionary<string, Member>> Known =
        new();

    public static IReadOnlyDictionary<string, Member> Of(Type type) => Known.GetOrAdd(type, Read);

    /// <summary>The member of this name; "bold" also finds IsBold.</summary>
    public static Member? Find(Type type, string name)
    {
        var members = Of(type);
        return members.GetValueOrDefault(name) ?? members.GetValueOrDefault("Is" + name);
    }

    private static Dictionary<string, Member> Read(Type type)
    {
        var found = new Dictionary<string, Member>(StringComparer.OrdinalIgnoreCase);
        for (
            var at = type;
            at != null && at != typeof(Component) && at != typeof(object);
            at = at.BaseType
        )
        {
            const BindingFlags own =
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            foreach (var field in at.GetFields(own))
                if (!field.IsInitOnly)
                    found.TryAdd(field.Name, new Member(field));
            foreach (var property in at.GetProperties(own))
                if (
                    property.GetMethod?.IsPublic == true
                    && property.SetMethod?.IsPublic == true
                    && property.GetIndexParameters().Length == 0
                )
                    found.TryAdd(property.Name, new Member(property));
        }
        return found;
    }
}

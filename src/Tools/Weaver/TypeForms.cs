using Mono.Cecil;

namespace Saltmere.Weaver;

/// <summary>Types in the forms that the hooks need.</summary>
internal static class TypeForms
{
    /// <summary>The type without the modifiers that mark init setters, "in" parameters and the like.</summary>
    public static TypeReference Plain(this TypeReference type)
    {
        while (type is IModifierType modified)
            type = modified.ElementType;
        return type;
    }

    /// <summary>How a class's own methods name it: a generic one with its parameters filled in.</summary>
    public static TypeReference OfItself(this TypeDefinition type)
    {
        if (!type.HasGenericParameters)
            return type;
        var made = new GenericInstanceType(type);
        foreach (var parameter in type.GenericParameters)
            made.GenericArguments.Add(parameter);
        return made;
    }
}

/*
 * Decides from metadata alone whether a class or a method gets a slot. The test for a type also
 * looks at the types around it; the test for a method looks at its own name, marks and signature
 * and leaves its class out of account. Signatures are checked one type at a time for pointers and
 * ref structs. Attributes are matched by bare name, without their namespace.
 */
using Mono.Cecil;

namespace Saltmere.Weaver;

/// <summary>Tells which classes and methods get slots.</summary>
internal static class Hookable
{
    private const int AllowsRefStruct = 0x20;

    public static bool Has(TypeDefinition type)
    {
        if (type.IsInterface || type.IsEnum || type.Name == "<Module>")
            return false;
        if (type.BaseType?.FullName == "System.MulticastDelegate" || IsRefStruct(type))
            return false;
        // The walk starts at the type itself and goes outwards, so a class nested in one marked
        // NoHotFixAttribute, or in one named like "<>c", is refused too.
        for (var at = type; at != null; at = at.DeclaringType)
            if (
                at.Name[0] == '<'
                || IsMarked(at, "NoHotFixAttribute", "CompilerGeneratedAttribute")
            )
                return false;
        return true;
    }

    public static bool Has(MethodDefinition method)
    {
        if (!method.HasBody || method.Name == "Finalize" || method.Name[0] == '<')
            return false;
        if (
            method is { IsConstructor: true, IsStatic: true }
            || IsMarked(method, "NoHotFixAttribute")
        )
            return false;
        // The compiler marks what it made up; the accessors of plain properties are the author's all the same.
        var isAccessor = method.IsGetter || method.IsSetter;
        if (!isAccessor && IsMarked(method, "CompilerGeneratedAttribute"))
            return false;
        // A return by reference is refused outright, while a ref parameter is judged by the type
        // behind the reference.
        return method.ReturnType.Plain() is not ByReferenceType
            && Fits(method.ReturnType)
            && method.Parameters.All(parameter => Fits(parameter.ParameterType));
    }

    /// <summary>Whether a value of this type can be handed to a script: no pointer, no span.</summary>
    private static bool Fits(TypeReference type)
    {
        type = type.Plain();
        // So "ref int" is judged as int and passes, but "ref int*" as int* and fails.
        if (type is ByReferenceType reference)
            type = reference.ElementType.Plain();
        // Only value types that are not primitive get resolved, since that can mean reading
        // another assembly.
        return type switch
        {
            PointerType or FunctionPointerType => false,
            GenericParameter parameter => ((int)parameter.Attributes & AllowsRefStruct) == 0,
            _ => !type.IsValueType || type.IsPrimitive || !IsRefStruct(type.Resolve()),
        };
    }

    private static bool IsRefStruct(TypeDefinition? type) =>
        type != null
        && (IsMarked(type, "IsByRefLikeAttribute") || type.FullName == "System.TypedReference");

    private static bool IsMarked(ICustomAttributeProvider item, params ReadOnlySpan<string> names)
    {
        if (item.HasCustomAttributes)
            foreach (var attribute in item.CustomAttributes)
                if (names.Contains(attribute.AttributeType.Name))
                    return true;
        return false;
    }
}

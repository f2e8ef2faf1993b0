/*
 * Has the runtime compile the methods of both assemblies without running them, so that broken code
 * in one fails here and not in play.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Saltmere.Game.Tests;

/// <summary>The slots that the build puts into the game's methods.</summary>
public sealed class SlotTests
{
    private const BindingFlags Own =
        BindingFlags.Public
        | BindingFlags.NonPublic
        | BindingFlags.Instance
        | BindingFlags.Static
        | BindingFlags.DeclaredOnly;

    [Theory]
    [InlineData("Saltmere.Core")]
    [InlineData("Saltmere.Game")]
    public void Every_method_with_a_slot_is_sound_code(string assembly)
    {
        var types = Assembly.Load(assembly).GetTypes();
        // Without this type the assembly has no slots, and the test would prove nothing.
        Assert.Contains(types, type => type.Name == "<hot>");
        // Open generic types and methods can't be compiled without type arguments.
        foreach (var type in types.Where(type => !type.ContainsGenericParameters))
        foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
            if (!method.ContainsGenericParameters && method.GetMethodBody() != null)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}

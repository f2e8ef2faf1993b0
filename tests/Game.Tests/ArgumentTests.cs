using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;
using Saltmere.Core.Json;
using Saltmere.Practice;

namespace Saltmere.Game.Tests;

/// <summary>Reads the code of client and server: what is handed on keeps its name.</summary>
public sealed class ArgumentTests
{
    /// <summary>Letters; shorter names, such as "id" or "type", mean another thing in each place.</summary>
    private const int ShortestName = 5;

    [Fact]
    public void Nothing_is_handed_on_in_the_place_of_something_else()
    {
        using var resolver = new DefaultAssemblyResolver();
        resolver.AddSearchDirectory(AppContext.BaseDirectory);
        var (calls, mixed) = (0, new HashSet<string>());
        foreach (var part in (Type[])[typeof(JsonData), typeof(DataPool), typeof(PracticeServers)])
        {
            using var module = ModuleDefinition.ReadModule(
                part.Assembly.Location,
                new ReaderParameters { AssemblyResolver = resolver }
            );
            foreach (var method in module.GetTypes().SelectMany(type => type.Methods))
            {
                if (!method.HasBody)
                    continue;
                method.Body.SimplifyMacros();
                var known = NamesIn(method);
                foreach (var step in method.Body.Instructions)
                    if (
                        step.OpCode.FlowControl == FlowControl.Call
                        && step.Operand is MethodReference { Parameters.Count: > 1 } called
                    )
                    {
                        calls++;
                        foreach (var fault in FindMixed(step, called, known))
                            mixed.Add($"{method.DeclaringType}.{method.Name}: {fault}");
                    }
            }
        }
        Assert.InRange(calls, 5000, int.MaxValue);
        Assert.True(mixed.Count == 0, string.Join('\n', mixed));
    }

    /// <summary>
    /// The arguments that bear the name of another parameter of the same kind, while that one gets something else, or while the
    /// caller has one of the right name.
    /// </summary>
    private static IEnumerable<string> FindMixed(
        Instruction call,
        MethodReference called,
        HashSet<string> known
    )
    {
        if (called.Resolve() is not { } method || !IsOurs(method))
            return [];
        var places = method.Parameters;
        var given = new string?[places.Count];
        var at = call.Previous;
        for (var place = given.Length - 1; place >= 0 && at != null; place--, at = Before(at))
            given[place] = NameOf(at);
        return from own in places
            let name = given[own.Index]
            where name?.Length >= ShortestName && !IsSame(name, own.Name)
            let other = places.FirstOrDefault(each => IsSame(name, each.Name))
            where
                other?.ParameterType.FullName == own.ParameterType.FullName
                && (known.Contains(own.Name) || !IsSame(name, given[other.Index]))
            select $"{called.Name} gets {name} for {own.Name}";
    }

    private static bool IsOurs(MethodDefinition method) =>
        method.Module.Name.StartsWith(nameof(Saltmere), StringComparison.Ordinal);

    private static bool IsSame(string one, string? other) =>
        one.Equals(other, StringComparison.OrdinalIgnoreCase);

    /// <summary>The parameters that a method has, or the one around it: the compiler names functions after that.</summary>
    private static HashSet<string> NamesIn(MethodDefinition method)
    {
        var type = method.DeclaringType;
        while (type.IsNested && type.Name.StartsWith('<'))
            type = type.DeclaringType;
        var outer = method.Name.StartsWith('<') ? method.Name[1..method.Name.IndexOf('>')] : "";
        return
        [
            .. type
                .Methods.Where(each => each.Name == outer)
                .Append(method)
                .SelectMany(each => each.Parameters)
                .Select(each => each.Name),
        ];
    }

    /// <summary>What a value is called that a step puts on the stack: a parameter, a field or a property.</summary>
    private static string? NameOf(Instruction step) =>
        step.Operand switch
        {
            ParameterDefinition given => given.Name,
            FieldReference field => field.Name.TrimStart('_'),
            MethodReference { Name: ['g', 'e', 't', '_', .. var property] } => property,
            _ => null,
        };

    /// <summary>The step before all that leads to the value which one puts on the stack; null where ways part.</summary>
    private static Instruction? Before(Instruction? step)
    {
        for (var missing = 1; missing > 0; step = step.Previous)
        {
            if (
                step == null
                || step.OpCode.FlowControl is not (FlowControl.Next or FlowControl.Call)
            )
                return null;
            missing += Taken(step) - Given(step);
        }
        return step;
    }

    private static int Taken(Instruction step) =>
        step.Operand is MethodReference called && step.OpCode.FlowControl == FlowControl.Call
            ? called.Parameters.Count + (called.HasThis && step.OpCode != OpCodes.Newobj ? 1 : 0)
            : step.OpCode.StackBehaviourPop switch
            {
                StackBehaviour.Pop0 => 0,
                StackBehaviour.Pop1 or StackBehaviour.Popi or StackBehaviour.Popref => 1,
                StackBehaviour.Popi_popi_popi
                or StackBehaviour.Popref_popi_popi
                or StackBehaviour.Popref_popi_popi8
                or StackBehaviour.Popref_popi_popr4
                or StackBehaviour.Popref_popi_popr8
                or StackBehaviour.Popref_popi_popref => 3,
                _ => 2,
            };

    private static int Given(Instruction step) =>
        step.Operand is MethodReference called && step.OpCode.FlowControl == FlowControl.Call
            ? step.OpCode == OpCodes.Newobj || called.ReturnType.FullName != "System.Void"
                ? 1
                : 0
            : step.OpCode.StackBehaviourPush switch
            {
                StackBehaviour.Push0 => 0,
                StackBehaviour.Push1_push1 => 2,
                _ => 1,
            };
}

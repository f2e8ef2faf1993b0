/*
 * Reads the instructions of each method in the game's assembly and lists the requests made there,
 * to find those whose answers touch a component without an owner being set. Read pairs each
 * request with the fields stored after it, Touches follows an answer into the functions it hands
 * on, and Is walks up the base types. Nothing of the game is run; a new request that breaks the
 * rule fails the test with its kind and the method it is made in.
 */
using Mono.Cecil;
using Mono.Cecil.Cil;
using Saltmere.Core.Net;
using Saltmere.Engine;

namespace Saltmere.Game.Tests.Net;

/// <summary>
/// Reads the game's code: whoever has a component answer to a request says whose it is, or does in
/// <see cref="BaseRequest.Always"/> what must be done when that one is gone.
/// </summary>
public sealed class RequestOwnerTests
{
    /// <summary>
    /// Answers that run on behalf of whoever asked. Always is left out, as it is the place for what
    /// must happen even when the asker is gone.
    /// </summary>
    private static readonly string[] answers =
    [
        nameof(BaseRequest.OnSuccess),
        nameof(BaseRequest.OnSuccessEx),
        nameof(BaseRequest.OnError),
        nameof(BaseRequest.OnFail),
    ];

    [Fact]
    public void No_answer_touches_a_component_that_may_be_gone()
    {
        // Base types may live in other assemblies next to the tests; without this directory they
        // could not be resolved and Is would not see what a class derives from.
        using var resolver = new DefaultAssemblyResolver();
        resolver.AddSearchDirectory(AppContext.BaseDirectory);
        using var game = ModuleDefinition.ReadModule(
            typeof(DataPool).Assembly.Location,
            new ReaderParameters { AssemblyResolver = resolver }
        );
        var requests = game.GetTypes()
            .SelectMany(type => type.Methods)
            .Where(method => method.HasBody)
            .SelectMany(Read)
            .ToList();
        // A scan that recognises nothing would also find nothing forgotten. The lower bound of 50
        // makes such a scan fail.
        Assert.InRange(requests.Count(request => request.HasOwner), 50, int.MaxValue);
        var forgotten = requests
            .Where(request => request is { NeedsOwner: true, HasOwner: false })
            .Select(request => $"{request.Kind} in {request.Where}")
            .ToHashSet();
        Assert.True(forgotten.Count == 0, string.Join('\n', forgotten));
    }

    /// <summary>The requests that a method makes, each with the answers that it gets there.</summary>
    private static IEnumerable<Made> Read(MethodDefinition method)
    {
        // The latest request made in the method. Stores are credited to it until the next one is
        // made, so a request is handed out only then or at the end, when its flags are complete.
        Made? made = null;
        foreach (var step in method.Body.Instructions)
            if (
                step.OpCode == OpCodes.Newobj
                && ((MethodReference)step.Operand).DeclaringType is var kind
                && Is(kind, nameof(BaseRequest))
            )
            {
                if (made != null)
                    yield return made;
                made = new(kind.Name, $"{method.DeclaringType}.{method.Name}");
            }
            else if (
                made != null
                && step.OpCode == OpCodes.Stfld
                && step.Operand is FieldReference { DeclaringType.Name: nameof(BaseRequest) } field
            )
            {
                // Flags are only ever added, so the order in which a method sets the owner and the
                // answers does not matter.
                made.HasOwner |= field.Name == nameof(BaseRequest.Owner);
                // Setting an answer takes three instructions: load the function, make the
                // delegate, store the field. Two steps back from the store is thus the function
                // itself, whose code Touches then reads. An answer that is stored in another way,
                // such as a delegate passed in as a parameter, does not count.
                made.NeedsOwner |=
                    answers.Contains(field.Name)
                    && step.Previous?.OpCode == OpCodes.Newobj
                    && step.Previous.Previous is { Operand: MethodReference answer }
                    && Touches(answer.Resolve());
            }
        if (made != null)
            yield return made;
    }

    /// <summary>Whether a method is a component's own, or uses one that it holds; so may what it hands on.</summary>
    private static bool Touches(MethodDefinition method, HashSet<MethodDefinition>? read = null) =>
        (read ??= []).Add(method)
        && (
            !method.IsStatic && Is(method.DeclaringType, nameof(Component))
            || method.Body.Instructions.Any(step =>
                step.Operand switch
                {
                    FieldReference held when step.OpCode == OpCodes.Ldfld => IsMade(
                        held.DeclaringType
                    ) && Is(held.FieldType, nameof(Component)),
                    MethodReference inner when step.OpCode == OpCodes.Ldftn => IsMade(
                        inner.DeclaringType
                    ) && Touches(inner.Resolve(), read),
                    _ => false,
                }
            )
        );

    /// <summary>Whether the compiler has made a class, for what a function takes along.</summary>
    private static bool IsMade(TypeReference type) =>
        type.Name.StartsWith("<>c", StringComparison.Ordinal);

    /// <summary>
    /// Compares names without namespaces, from the type itself up through its bases. A generic
    /// parameter has no definition to go on with, and a type that cannot be resolved ends the walk
    /// with false.
    /// </summary>
    private static bool Is(TypeReference? type, string name)
    {
        for (; type != null && !type.IsGenericParameter; type = type.Resolve()?.BaseType)
            if (type.Name == name)
                return true;
        return false;
    }

    /// <summary>
    /// A request and the method it is made in. The two flags are filled in after the record is
    /// made, while the reading goes on.
    /// </summary>
    private sealed record Made(string Kind, string Where)
    {
        public bool HasOwner { get; set; }

        public bool NeedsOwner { get; set; }
    }
}

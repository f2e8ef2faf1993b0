using Mono.Cecil;
using Mono.Cecil.Cil;
using Mono.Cecil.Rocks;

namespace Saltmere.Weaver;

/// <summary>
/// Writes the test of a slot into a method: a filled slot gets the arguments, and its answer is the method's.
/// </summary>
internal sealed class HookWriter(ModuleDefinition module, ModuleDefinition runtime)
{
    /// <summary>Up to so many arguments go to the script as they are; more are boxed.</summary>
    private const int MostPlain = 8;

    private readonly TypeDefinition hooks = runtime.GetType("Saltmere.HotFix.Hooks");
    private readonly Dictionary<(string, int), MethodReference> helpers = [];

    public TypeReference SlotType { get; } =
        module.ImportReference(runtime.GetType("Saltmere.HotFix.LuaFunction"));

    public void Write(MethodDefinition method, FieldDefinition slot)
    {
        if (method.IsConstructor)
            WriteAtEnd(method, slot);
        else
            WriteAtStart(method, slot);
    }

    private void WriteAtStart(MethodDefinition method, FieldDefinition slot)
    {
        var body = method.Body;
        var first = body.Instructions[0];
        var code = Code(method, slot, first);
        code.Add(Instruction.Create(OpCodes.Ret));
        for (var i = 0; i < code.Count; i++)
            body.Instructions.Insert(i, code[i]);
        Shorten(code);
        KeepLine(method, code[0]);
    }

    /// <summary>A patch adds to a constructor: it runs when the constructor's own body is through.</summary>
    private void WriteAtEnd(MethodDefinition method, FieldDefinition slot)
    {
        var body = method.Body;
        body.SimplifyMacros();
        var end = Instruction.Create(OpCodes.Ret);
        var code = Code(method, slot, end);
        foreach (var instruction in body.Instructions)
            if (instruction.OpCode == OpCodes.Ret)
            {
                // The instruction itself stays: jumps and line numbers point at it.
                instruction.OpCode = OpCodes.Br;
                instruction.Operand = code[0];
            }
        foreach (var instruction in code)
            body.Instructions.Add(instruction);
        body.Instructions.Add(end);
        body.OptimizeMacros();
    }

    private List<Instruction> Code(MethodDefinition method, FieldDefinition slot, Instruction own)
    {
        var code = new List<Instruction>
        {
            Instruction.Create(OpCodes.Ldsfld, slot),
            Instruction.Create(OpCodes.Brfalse, own),
            Instruction.Create(OpCodes.Call, Helper("IsOnScriptThread", 0)),
            Instruction.Create(OpCodes.Brfalse, own),
            Instruction.Create(OpCodes.Ldsfld, slot),
        };
        var arguments = ArgumentsOf(method);
        if (arguments.Count <= MostPlain && !arguments.Any(argument => argument.IsReference))
            CallPlain(method, arguments, code);
        else
            CallBoxed(method, arguments, code);
        return code;
    }

    private void CallPlain(
        MethodDefinition method,
        List<Argument> arguments,
        List<Instruction> code
    )
    {
        var types = arguments.Select(argument => argument.Type).ToList();
        var answers = HasAnswer(method);
        if (answers)
            types.Add(method.ReturnType.Plain());
        foreach (var argument in arguments)
            code.Add(Load(method, argument));
        var helper = Helper(answers ? "Call" : "Run", types.Count);
        code.Add(
            Instruction.Create(OpCodes.Call, types.Count == 0 ? helper : Generic(helper, types))
        );
    }

    /// <summary>Boxes all arguments, and takes references and struct instances back out of the boxes.</summary>
    private void CallBoxed(
        MethodDefinition method,
        List<Argument> arguments,
        List<Instruction> code
    )
    {
        var boxes = new VariableDefinition(new ArrayType(module.TypeSystem.Object));
        method.Body.Variables.Add(boxes);
        long references = 0;
        code.Add(Instruction.Create(OpCodes.Ldc_I4, arguments.Count));
        code.Add(Instruction.Create(OpCodes.Newarr, module.TypeSystem.Object));
        code.Add(Instruction.Create(OpCodes.Stloc, boxes));
        for (var i = 0; i < arguments.Count; i++)
        {
            var argument = arguments[i];
            if (argument.ComesBack && !argument.IsInstance)
                references |= 1L << i;
            if (argument.IsOut)
                continue;
            code.Add(Instruction.Create(OpCodes.Ldloc, boxes));
            code.Add(Instruction.Create(OpCodes.Ldc_I4, i));
            code.Add(Load(method, argument));
            if (argument.IsReference)
                code.Add(Instruction.Create(OpCodes.Ldobj, argument.Type));
            code.Add(Instruction.Create(OpCodes.Box, argument.Type));
            code.Add(Instruction.Create(OpCodes.Stelem_Ref));
        }
        code.Add(Instruction.Create(OpCodes.Ldloc, boxes));
        code.Add(Instruction.Create(OpCodes.Ldc_I8, references));
        code.Add(Instruction.Create(OpCodes.Call, Helper("CallBoxed", 0)));
        code.Add(
            HasAnswer(method)
                ? Instruction.Create(OpCodes.Call, Unboxed(method.ReturnType.Plain()))
                : Instruction.Create(OpCodes.Pop)
        );
        for (var i = 0; i < arguments.Count; i++)
        {
            var argument = arguments[i];
            if (!argument.ComesBack)
                continue;
            code.Add(Load(method, argument));
            code.Add(Instruction.Create(OpCodes.Ldloc, boxes));
            code.Add(Instruction.Create(OpCodes.Ldc_I4, i));
            code.Add(Instruction.Create(OpCodes.Ldelem_Ref));
            code.Add(Instruction.Create(OpCodes.Call, Unboxed(argument.Type)));
            code.Add(Instruction.Create(OpCodes.Stobj, argument.Type));
        }
    }

    private static List<Argument> ArgumentsOf(MethodDefinition method)
    {
        var arguments = new List<Argument>();
        var type = method.DeclaringType;
        if (method.HasThis)
            arguments.Add(
                new Argument(method.Body.ThisParameter, type.OfItself())
                {
                    IsInstance = true,
                    IsReference = type.IsValueType,
                    ComesBack = type.IsValueType && !IsReadOnly(type) && !IsReadOnly(method),
                }
            );
        foreach (var parameter in method.Parameters)
        {
            var plain = parameter.ParameterType.Plain();
            var reference = plain as ByReferenceType;
            arguments.Add(
                new Argument(parameter, reference?.ElementType.Plain() ?? plain)
                {
                    IsReference = reference != null,
                    IsOut = reference != null && parameter is { IsOut: true, IsIn: false },
                    ComesBack = reference != null && !parameter.IsIn,
                }
            );
        }
        return arguments;
    }

    private static bool IsReadOnly(ICustomAttributeProvider item) =>
        item.HasCustomAttributes
        && item.CustomAttributes.Any(each => each.AttributeType.Name == "IsReadOnlyAttribute");

    private static bool HasAnswer(MethodDefinition method) =>
        method.ReturnType.Plain().MetadataType != MetadataType.Void;

    private static Instruction Load(MethodDefinition method, Argument argument)
    {
        var place = argument.IsInstance ? 0 : argument.Parameter.Index + (method.HasThis ? 1 : 0);
        return place switch
        {
            0 => Instruction.Create(OpCodes.Ldarg_0),
            1 => Instruction.Create(OpCodes.Ldarg_1),
            2 => Instruction.Create(OpCodes.Ldarg_2),
            3 => Instruction.Create(OpCodes.Ldarg_3),
            <= byte.MaxValue => Instruction.Create(OpCodes.Ldarg_S, argument.Parameter),
            _ => Instruction.Create(OpCodes.Ldarg, argument.Parameter),
        };
    }

    private MethodReference Helper(string name, int types)
    {
        if (!helpers.TryGetValue((name, types), out var helper))
            helpers[(name, types)] = helper = module.ImportReference(
                hooks.Methods.Single(each =>
                    each.Name == name && each.GenericParameters.Count == types
                )
            );
        return helper;
    }

    private MethodReference Unboxed(TypeReference type) => Generic(Helper("Unbox", 1), [type]);

    private static GenericInstanceMethod Generic(MethodReference method, List<TypeReference> types)
    {
        var made = new GenericInstanceMethod(method);
        foreach (var type in types)
            made.GenericArguments.Add(type);
        return made;
    }

    /// <summary>The jumps over a short hook take their short form, which keeps small methods small enough to inline.</summary>
    private static void Shorten(List<Instruction> code)
    {
        if (code.Sum(instruction => instruction.GetSize()) > sbyte.MaxValue)
            return;
        foreach (var instruction in code)
            if (instruction.OpCode == OpCodes.Brfalse)
                instruction.OpCode = OpCodes.Brfalse_S;
    }

    /// <summary>The hook counts as part of the first statement, so that a patched call has its line in stack traces.</summary>
    private static void KeepLine(MethodDefinition method, Instruction start)
    {
        var symbols = method.DebugInformation;
        if (!symbols.HasSequencePoints)
            return;
        var first = symbols.SequencePoints.FirstOrDefault(point => !point.IsHidden);
        if (first != null)
            symbols.SequencePoints.Insert(
                0,
                new SequencePoint(start, first.Document)
                {
                    StartLine = first.StartLine,
                    EndLine = first.EndLine,
                    StartColumn = first.StartColumn,
                    EndColumn = first.EndColumn,
                }
            );
        if (symbols.Scope != null)
            symbols.Scope.Start = new InstructionOffset(start);
    }

    private sealed record Argument(ParameterDefinition Parameter, TypeReference Type)
    {
        public bool IsInstance { get; init; }
        public bool IsReference { get; init; }
        public bool IsOut { get; init; }
        public bool ComesBack { get; init; }
    }
}

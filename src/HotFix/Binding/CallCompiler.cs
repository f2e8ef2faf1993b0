using System.Reflection;
using System.Reflection.Emit;

namespace Saltmere.HotFix;

/// <summary>Compiles the way from Lua's stack into a member and back, so that no call goes through reflection.</summary>
internal static class CallCompiler
{
    private static readonly MethodInfo ReadValue = Helper(nameof(Values.Read));
    private static readonly MethodInfo PushValue = Helper(nameof(Values.Push));
    private static readonly MethodInfo ReadInstance = Helper(nameof(Values.ReadInstance));
    private static readonly MethodInfo ReadBox = Helper(nameof(Values.ReadBox));

    /// <param name="method">A method or a constructor.</param>
    /// <param name="from">The place of the first argument, or of the instance.</param>
    /// <param name="asItIs">Calls this very implementation and not the override of the instance's class.</param>
    public static HostCall Call(MethodBase method, int from, bool asItIs = false)
    {
        var (made, code) = Begin(method.Name);
        var parameters = method.GetParameters();
        var places = new LocalBuilder?[parameters.Length];
        var place = from;
        if (!method.IsStatic && !method.IsConstructor)
            LoadInstance(code, method.DeclaringType!, place++);
        for (var i = 0; i < parameters.Length; i++, place++)
        {
            var type = parameters[i].ParameterType;
            if (!type.IsByRef)
            {
                LoadValue(code, type, place);
                continue;
            }
            places[i] = code.DeclareLocal(type.GetElementType()!);
            if (!parameters[i].IsOut)
            {
                LoadValue(code, type.GetElementType()!, place);
                code.Emit(OpCodes.Stloc, places[i]!);
            }
            code.Emit(OpCodes.Ldloca, places[i]!);
        }
        var results = 0;
        if (method is ConstructorInfo constructor)
        {
            code.Emit(OpCodes.Newobj, constructor);
            Push(code, constructor.DeclaringType!);
            results++;
        }
        else
        {
            var target = (MethodInfo)method;
            code.Emit(
                asItIs || target.IsStatic || target.DeclaringType!.IsValueType
                    ? OpCodes.Call
                    : OpCodes.Callvirt,
                target
            );
            if (target.ReturnType != typeof(void))
            {
                Push(code, target.ReturnType);
                results++;
            }
        }
        for (var i = 0; i < places.Length; i++)
        {
            if (places[i] == null || parameters[i].IsIn)
                continue;
            code.Emit(OpCodes.Ldloc, places[i]!);
            Push(code, places[i]!.LocalType);
            results++;
        }
        return End(made, code, results);
    }

    public static HostCall Read(FieldInfo field)
    {
        var (made, code) = Begin(field.Name);
        if (!field.IsStatic)
            LoadInstance(code, field.DeclaringType!, 1);
        code.Emit(field.IsStatic ? OpCodes.Ldsfld : OpCodes.Ldfld, field);
        Push(code, field.FieldType);
        return End(made, code, 1);
    }

    public static HostCall Write(FieldInfo field)
    {
        var (made, code) = Begin(field.Name);
        if (!field.IsStatic)
            LoadInstance(code, field.DeclaringType!, 1);
        LoadValue(code, field.FieldType, 2);
        code.Emit(field.IsStatic ? OpCodes.Stsfld : OpCodes.Stfld, field);
        return End(made, code, 0);
    }

    private static MethodInfo Helper(string name) =>
        typeof(Values).GetMethod(name, BindingFlags.Public | BindingFlags.Static)!;

    private static (DynamicMethod, ILGenerator) Begin(string name)
    {
        var made = new DynamicMethod(
            name,
            typeof(int),
            [typeof(LuaState), typeof(nint)],
            typeof(CallCompiler).Module,
            skipVisibility: true
        );
        return (made, made.GetILGenerator());
    }

    private static HostCall End(DynamicMethod made, ILGenerator code, int results)
    {
        code.Emit(OpCodes.Ldc_I4, results);
        code.Emit(OpCodes.Ret);
        return made.CreateDelegate<HostCall>();
    }

    /// <summary>A struct is changed where the script's copy of it lies.</summary>
    private static void LoadInstance(ILGenerator code, Type type, int place)
    {
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Ldc_I4, place);
        code.Emit(
            OpCodes.Call,
            (type.IsValueType ? ReadBox : ReadInstance).MakeGenericMethod(type)
        );
        if (type.IsValueType)
            code.Emit(OpCodes.Unbox, type);
    }

    private static void LoadValue(ILGenerator code, Type type, int place)
    {
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Ldc_I4, place);
        code.Emit(OpCodes.Call, ReadValue.MakeGenericMethod(type));
    }

    private static void Push(ILGenerator code, Type type)
    {
        if (type.IsByRef)
        {
            type = type.GetElementType()!;
            code.Emit(OpCodes.Ldobj, type);
        }
        var value = code.DeclareLocal(type);
        code.Emit(OpCodes.Stloc, value);
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Ldarg_1);
        code.Emit(OpCodes.Ldloc, value);
        code.Emit(OpCodes.Call, PushValue.MakeGenericMethod(type));
    }
}

using System.Reflection;
using Saltmere.Core.App;
using Saltmere.HotFix;

namespace Saltmere.Game;

/// <summary>The facade's messages.</summary>
public static class Msg
{
    public const int Res_Release_Start = 1;
    public const int Res_Release_One = 2;
    public const int Res_Download_Start = 1001;
    public const int Res_Download_One = 1002;
    public const int Res_DownLoad_Finish = 1003;
    public const int Framework_Init_Done = 2001;
}

/// <summary>One object's public method that answers a message; a missing one fails when the message comes.</summary>
[NoHotFix]
public sealed class MsgRegister(object obj, string methodName)
{
    private readonly MethodInfo? methodInfo = obj.GetType().GetMethod(methodName);

    public void Invoke(object?[]? param) =>
        (methodInfo ?? throw new MissingMethodException(obj.GetType().Name, methodName)).Invoke(
            obj,
            param
        );
}

/// <summary>Calls objects by the name of a method when a message is sent; one registration an object and message.</summary>
[NoHotFix]
public sealed class MsgManager : BaseManager
{
    private readonly Dictionary<int, OrderedDictionary<object, MsgRegister>> msg_dic = [];

    public void Register(int msg, object obj, string methodName)
    {
        if (!msg_dic.TryGetValue(msg, out var registers))
            msg_dic[msg] = registers = [];
        registers[obj] = new MsgRegister(obj, methodName);
    }

    public void UnRegister(int msg, object obj)
    {
        if (msg_dic.TryGetValue(msg, out var registers))
            registers.Remove(obj);
    }

    public void DispatchMsg(int msg, object?[]? param = null)
    {
        if (!msg_dic.TryGetValue(msg, out var registers))
            return;
        foreach (var register in registers.Values.ToArray())
            register.Invoke(param);
    }
}

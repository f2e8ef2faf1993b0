using System.Collections;
using System.Globalization;
using Saltmere.Core.App;
using Saltmere.Core.Files;
using Saltmere.Core.Logging;
using Saltmere.Core.Util;
using Saltmere.Game.UI;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>What the hot-fix scripts are offered besides the game's own classes.</summary>
public static partial class HotLuaAux
{
    /// <summary>An account's character as one number.</summary>
    public static long MergeGcid(long aid, long cid) => (aid << 32) + cid;

    public static bool IsNull(object? obj) => obj == null;

    /// <summary>For hot-fix scripts to patch.</summary>
    public static bool IsNoSDK() => false;

    public static string StringFormat(string format, params object?[] args) =>
        UIMessageUtil.Fill(format, args);

    public static string[]? readDataFileTextLines(string file) =>
        CoreIO.encrypdata_readTextFile(file);

    public static string GetFolderResourceBase() => GameClientBase.Instance.GetFolderResourceBase();

    public static Array CreateArrayInstance(Type itemType, int itemCount) =>
        Array.CreateInstance(itemType, itemCount);

    public static IList CreateListInstance(Type itemType) =>
        (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;

    public static IDictionary CreateDictionaryInstance(Type keyType, Type valueType) =>
        (IDictionary)
            Activator.CreateInstance(typeof(Dictionary<,>).MakeGenericType(keyType, valueType))!;

    public static void StartRoutine(LuaFunction fnc, LuaTable? param) =>
        StartRoutineFunction(Co_LuaCall(fnc, param));

    public static void StartRoutineFunction(IEnumerator routine) =>
        OrbekCore.Instance.GetAppInstance().AppStartRoutine(routine);

    /// <summary>
    /// Calls a function until it answers a negative number: on the next frame after a 1, at once after any other.
    /// </summary>
    public static IEnumerator Co_LuaCall(LuaFunction fnc, LuaTable? param)
    {
        while (true)
        {
            var answer = fnc.Call(param);
            if (answer == null)
                DebugHelp.LogError("Co_LuaCall ret 0,1,2 only!");
            var next = answer == null ? -1 : Convert.ToInt32(answer, CultureInfo.InvariantCulture);
            if (next is 1 or < 0)
                yield return null;
            if (next < 0)
                yield break;
        }
    }
}

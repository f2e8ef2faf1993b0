using Saltmere.Core.Logging;

namespace Saltmere.Core.Net.Protocol;

/// <summary>Names of message numbers, for log lines alone; and the script numbers of routes that have their own.</summary>
public class code_str
{
    private static readonly Dictionary<string, int> s_dictRpcC2M_Opcode = [];

    private readonly Dictionary<int, string> _opcode2str_map = [];
    private readonly Dictionary<int, string> _lua_opcode2str_map = [];
    private bool bOpCodesCoreInit;

    public static code_str Instance { get; } = new();

    public void initCodeStrCore()
    {
        if (bOpCodesCoreInit)
            return;
        bOpCodesCoreInit = true;
        GetEnumAllNameAndValue<opCodesCpp>(_opcode2str_map, "OpCodes");
        GetEnumAllNameAndValue<luaOpCodesCore>(_lua_opcode2str_map, "luaOpCodes");
    }

    public string opcode2str(int opCode) => _opcode2str_map.GetValueOrDefault(opCode, "");

    public string luaOpcode2str(int luaOpCode) =>
        _lua_opcode2str_map.GetValueOrDefault(luaOpCode, "");

    public void RegisterLuaOpCode<T>()
        where T : struct, Enum
    {
        foreach (var (name, opcode) in Values<T>())
            if (Refused(_lua_opcode2str_map, name, opcode) is { } kept)
                DebugHelp.LogWarning(
                    "!!!!!duplicated  opcode:{0} prev:{1}  tag:{2}",
                    name,
                    kept,
                    typeof(T).Name
                );
    }

    public void GetEnumAllNameAndValue<T>(Dictionary<int, string> map, string tag)
        where T : struct, Enum
    {
        foreach (var (name, opcode) in Values<T>())
            if (Refused(map, name, opcode) is { } kept)
                DebugHelp.LogWarning(
                    "!!!!!duplicated  opcode:{0} prev:{1}  tag:{2} ky:{3}",
                    name,
                    kept,
                    tag,
                    opcode
                );
    }

    public void GetEnumAllNameAndValueLuaOpCodes<T>(string tag)
        where T : struct, Enum => GetEnumAllNameAndValue<T>(_lua_opcode2str_map, tag);

    /// <summary>Has a route's requests travel under a number of their own.</summary>
    public static void AddRpcC2M_Opcode(string route, int opcode) =>
        s_dictRpcC2M_Opcode.Add(route, opcode);

    public static int GetRpcC2M_Opcode(string route) =>
        s_dictRpcC2M_Opcode.GetValueOrDefault(route);

    private static IEnumerable<(string, int)> Values<T>()
        where T : struct, Enum =>
        Enum.GetValues<T>().Distinct().Select(value => (value.ToString(), Convert.ToInt32(value)));

    private static string? Refused(Dictionary<int, string> map, string name, int opcode) =>
        map.TryAdd(opcode, name) || map[opcode] == name ? null : map[opcode];
}

/// <summary>Adds the names of the scripts' messages.</summary>
public static class code_strX
{
    private static bool luaOpCodesLoaded;

    public static void OnAppInit()
    {
        if (luaOpCodesLoaded)
            return;
        luaOpCodesLoaded = true;
        code_str.Instance.GetEnumAllNameAndValueLuaOpCodes<luaOpCodes>("luaOpCodes");
        code_str.Instance.initCodeStrCore();
    }
}

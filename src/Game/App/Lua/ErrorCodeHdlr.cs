using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.HotFix;

namespace Saltmere.Game.Lua;

/// <summary>Passes the errors that the server reports outside of replies on to the hot-fix scripts.</summary>
public sealed class ErrorCodeHdlr
{
    private static readonly ErrorCodeHdlr Only = new();

    private readonly Dictionary<int, LuaFunction> m_dictOpCode2Hdlr = [];
    private LuaFunction? luaOnCommonError;

    private ErrorCodeHdlr() { }

    /// <summary>The one handler; what scripts assign to it is not taken.</summary>
    public static ErrorCodeHdlr Instance
    {
        get => Only;
        set { }
    }

    public void OnAppStart() =>
        CommonErrorHandler.Instance.RegisterCommonErrorHdlr(0, OnCommonError);

    internal static void Forget()
    {
        Only.m_dictOpCode2Hdlr.Clear();
        Only.luaOnCommonError = null;
    }

    public void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll) =>
        luaOnCommonError = HotLuaLoader.Instance.GetHotLuaFunction("OnCommonError");

    /// <summary>Binds a script's function to the errors of one opcode.</summary>
    public void RegisterCommonErrorHdlr(int raw_opcode, LuaFunction handler) =>
        m_dictOpCode2Hdlr[raw_opcode] = handler;

    public void OnCommonError(int raw_opcode, int err_id, JsonData? jo)
    {
        var parameters = HotLuaAux.JO2HotLuaTable(jo);
        if (m_dictOpCode2Hdlr.TryGetValue(raw_opcode, out var handler))
            handler.Call(raw_opcode, err_id, jo);
        luaOnCommonError?.Call(raw_opcode, err_id, parameters);
    }
}

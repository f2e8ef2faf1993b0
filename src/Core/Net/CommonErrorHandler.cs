/*
 * Passes an error reported by the server to the handlers registered for it. HandleCommonError
 * turns the parameters into JSON, calls the hear-all handler and then the one the dictionary holds
 * for the opcode; both get the same object, so what the first changes the second sees. A handler
 * that throws is logged and doesn't keep the other from its turn. The dictionary has no lock, so
 * registering, removing and handling must not overlap across threads.
 */
using Saltmere.Core.Json;
using Saltmere.Core.Logging;

namespace Saltmere.Core.Net;

/// <summary>Gets the failed opcode, the error's number and its parameters.</summary>
public delegate void CommonErrorAction(int raw_opcode, int err_id, JsonData? parameters);

/// <summary>Delivers the errors that the server reports outside of replies: to who hears all, then to the opcode's own handler.</summary>
public sealed class CommonErrorHandler
{
    private static readonly CommonErrorHandler Only = new();

    private readonly Dictionary<int, CommonErrorAction> m_dictOpCode2ActionError = [];
    private CommonErrorAction? m_hdlrAll;

    /// <summary>The one handler; what scripts assign to it is not taken.</summary>
    public static CommonErrorHandler Instance
    {
        get => Only;
        set { }
    }

    /// <param name="code">The opcode, or 0 for every report.</param>
    public void RegisterCommonErrorHdlr(int code, CommonErrorAction handler)
    {
        DebugHelp.LogDebug("RegisterCommonErrorHdlr code:{0} act:{1}", code, handler);
        // For code 0 the newest handler wins, for other codes the first: registering A, A and then
        // B under 5 keeps A, and only B logs an error.
        if (code == 0)
            m_hdlrAll = handler;
        else if (
            !m_dictOpCode2ActionError.TryAdd(code, handler)
            && m_dictOpCode2ActionError[code] != handler
        )
            DebugHelp.LogError("RegisterCommonErrorHdlr  duplicated.code:{0}", code);
    }

    public void RemoveCommonErrorHdlr(int code, CommonErrorAction handler)
    {
        // Only the handler that is registered gets removed, so one refused as a duplicate can't
        // take the other away.
        if (m_dictOpCode2ActionError.GetValueOrDefault(code) == handler)
            m_dictOpCode2ActionError.Remove(code);
    }

    public void HandleCommonError(int raw_opcode, int err_id, string err_params)
    {
        // Null when the text can't be read; the handlers are called all the same.
        var parameters = Read(raw_opcode, err_id, err_params);
        try
        {
            m_hdlrAll?.Invoke(raw_opcode, err_id, parameters);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "CommonErrorHdlr handle all exception.raw_opcode:{0} err_id:{1}",
                raw_opcode,
                err_id
            );
        }
        // An opcode without a handler of its own is no error and is noted at debug level only.
        if (!m_dictOpCode2ActionError.TryGetValue(raw_opcode, out var handler))
        {
            DebugHelp.LogDebug("remove act null.raw_opcode:{0}", raw_opcode);
            return;
        }
        try
        {
            handler(raw_opcode, err_id, parameters);
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "CommonErrorHdlr handle exception.raw_opcode:{0} err_id:{1}",
                raw_opcode,
                err_id
            );
        }
    }

    private static JsonData? Read(int raw_opcode, int err_id, string err_params)
    {
        try
        {
            var read = JsonData.Parse(err_params);
            // The exception goes to the catch below, so "[1]" ends like broken text: logged, then
            // null.
            return read.IsObject
                ? read
                : throw new FormatException("The parameters are no JSON object");
        }
        catch (Exception failure)
        {
            DebugHelp.LogException(
                failure,
                "CommonErrorHdlr fail .Deserialize.raw_opcode:{0} err_id:{1} err_params:{2}.",
                raw_opcode,
                err_id,
                err_params
            );
            return null;
        }
    }
}

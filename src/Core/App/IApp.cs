/*
 * Lets the core call up into the application without knowing its class: one object implements this
 * and is registered through OrbekCore.SetAppInstance. The core then hands it routines to run, the
 * end of the resource check and boxes to show. GetAppInstance throws until that registration, so
 * it must come before such calls.
 */
using System.Collections;
using Saltmere.Engine;

namespace Saltmere.Core.App;

/// <summary>What the core asks of the application.</summary>
public interface IApp
{
    void AppInit();

    /// <summary>
    /// OrbekCore.DelayExecute promises that an undelayed action has run when it returns, which
    /// holds only if this runs the routine up to its first yield before returning.
    /// </summary>
    Routine AppStartRoutine(IEnumerator routine);

    void ShowAppMsg(string format, params object?[] args);

    void ShowError(string format, params object?[] args);

    void OnUpdateFinished(bool bUpdateChangedFound);

    void ShowMsgBox(string messageTitle, string messageContent, Action? OnConfirmCallBack);

    void ShowMsgHint(string messageContent, Action? OnConfirmCallBack);

    void OnPlayerKickMultiLogin();

    void OnPlayerKickByGM(int iReason);

    void OnPingEchoExpired();

    void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll);

    void ForceAppQuit(string tag);

    bool IsHighQuality();

    SceneObject GetTransform();

    void OnPlayerLogout(int reason);

    void SetQuality(bool bHigh);

    void CallComponentCB(
        Component comp,
        string cbName,
        object? data,
        object? user_data,
        object? luaFnc
    );

    void ShowWaitWindow(string tag);

    void CancelWaitWindow(string tag);

    void ShowTip(int idMsg);

    void ShowTipEx(int key, params object?[] args);

    void ShowSingleButtonBox(
        string messageTitle,
        string messageContent,
        Action<SceneObject>? callBack,
        Alignment alignmentType
    );

    void LoadScene(string iAssetFamily, bool displayerVersion);

    void LoadSceneLogin();

    void SetNotch(bool bNotchNew);

    void SetAppUpdateInterval(float fInterval);
}

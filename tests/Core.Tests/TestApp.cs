using System.Collections;
using Saltmere.Core.App;
using Saltmere.Engine;

namespace Saltmere.Core.Tests;

/// <summary>An application that keeps what the core asks of it.</summary>
public sealed class TestApp : Component, IApp
{
    /// <summary>The calls in order, such as "ShowTip 5".</summary>
    public List<string> Calls { get; } = [];

    /// <summary>The callback of the box shown last.</summary>
    public Action<SceneObject>? BoxButton { get; private set; }

    /// <summary>An application that is registered with the core and runs its routines.</summary>
    public static TestApp Make()
    {
        var app = new SceneObject("App").Add<TestApp>();
        OrbekCore.Instance.SetApp(app);
        OrbekCore.Instance.SetAppInstance(app);
        return app;
    }

    public void AppInit() => Calls.Add("AppInit");

    public Routine AppStartRoutine(IEnumerator routine) => StartRoutine(routine);

    public void ShowAppMsg(string format, params object?[] args) =>
        Calls.Add("ShowAppMsg " + format);

    public void ShowError(string format, params object?[] args) => Calls.Add("ShowError " + format);

    public void OnUpdateFinished(bool bUpdateChangedFound) =>
        Calls.Add($"OnUpdateFinished {bUpdateChangedFound}");

    public void ShowMsgBox(string messageTitle, string messageContent, Action? OnConfirmCallBack) =>
        Calls.Add($"ShowMsgBox {messageTitle}/{messageContent}");

    public void ShowMsgHint(string messageContent, Action? OnConfirmCallBack) =>
        Calls.Add($"ShowMsgHint {messageContent}");

    public void OnPlayerKickMultiLogin() => Calls.Add("OnPlayerKickMultiLogin");

    public void OnPlayerKickByGM(int iReason) => Calls.Add($"OnPlayerKickByGM {iReason}");

    public void OnPingEchoExpired() => Calls.Add("OnPingEchoExpired");

    public void AfterLuaScriptsLoaded(bool bReload, bool bForceReloadAll) =>
        Calls.Add("AfterLuaScriptsLoaded");

    public void ForceAppQuit(string tag) => Calls.Add($"ForceAppQuit {tag}");

    public bool IsHighQuality() => false;

    public SceneObject GetTransform() => Object;

    public void OnPlayerLogout(int reason) => Calls.Add($"OnPlayerLogout {reason}");

    public void SetQuality(bool bHigh) => Calls.Add($"SetQuality {bHigh}");

    public void CallComponentCB(
        Component comp,
        string cbName,
        object? data,
        object? user_data,
        object? luaFnc
    )
    {
        Calls.Add($"{cbName} {data} {user_data}");
        comp.Object.Send(cbName, data);
    }

    public void ShowWaitWindow(string tag) => Calls.Add($"ShowWaitWindow {tag}");

    public void CancelWaitWindow(string tag) => Calls.Add($"CancelWaitWindow {tag}");

    public void ShowTip(int idMsg) => Calls.Add($"ShowTip {idMsg}");

    public void ShowTipEx(int key, params object?[] args) => Calls.Add($"ShowTipEx {key}");

    public void ShowSingleButtonBox(
        string messageTitle,
        string messageContent,
        Action<SceneObject>? callBack,
        Alignment alignmentType
    )
    {
        Calls.Add($"ShowSingleButtonBox {messageTitle}/{messageContent}");
        BoxButton = callBack;
    }

    public void LoadScene(string iAssetFamily, bool displayerVersion) =>
        Calls.Add($"LoadScene {iAssetFamily}");

    public void LoadSceneLogin() => Calls.Add("LoadSceneLogin");

    public void SetNotch(bool bNotchNew) => Calls.Add($"SetNotch {bNotchNew}");

    public void SetAppUpdateInterval(float fInterval) =>
        Calls.Add($"SetAppUpdateInterval {fInterval}");
}

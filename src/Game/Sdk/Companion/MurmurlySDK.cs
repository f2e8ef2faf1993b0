using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>The way to the maker's companion app, which scripts offer to the players.</summary>
public sealed class MurmurlySDK : Component
{
    private const string Class = "com.orbek.android.MurmurlySDK";

    private static MurmurlySDK? _instance;

    private readonly JavaClass mClass = new(Class);
    private readonly JavaObject mObject;

    public MurmurlySDK() => mObject = mClass.CallStatic<JavaObject>("getInstance");

    public static MurmurlySDK shareInstance() => OrbekSDK.FindPart(ref _instance, "Murmurly");

    public void setSdkParams(MurmurlySDKParams sdkParams) =>
        mObject.Call("setSdkParams", sdkParams);

    public void setMurmurlyMsgReddotListener(Action<bool>? listener) =>
        mObject.Call("setMurmurlyMsgReddotListener", new MurmurlyMsgReddotListener(listener));

    /// <param name="listener1">The app's kit has started.</param>
    /// <param name="listener2">Whether the way into the app is to be shown.</param>
    public void initialize(Action? listener1, Action<bool>? listener2) =>
        mObject.Call(
            "initialize",
            QuillonPlayer.currentActivity(),
            new MurmurlySDKInitListener(listener1, listener2)
        );

    public void startBrowser() => mObject.Call("startBrowser", QuillonPlayer.currentActivity());

    public void checkNewNoticeMessage() =>
        mObject.Call("checkNewNoticeMessage", QuillonPlayer.currentActivity());

    public void setInComBat(bool bInComBat) => mObject.Call("setInComBat", bInComBat);

    public void onPause() => mObject.Call("onPause");

    public void onResume() => mObject.Call("onResume");

    public void onDestroy() => mObject.Call("onDestroy");

    /// <summary>Starts the app's kit for a player.</summary>
    /// <param name="listener1">Whether the way into the app is to be shown.</param>
    /// <param name="listener2">Whether there are unread messages.</param>
    public void CheckState(
        string accountId,
        string name,
        string sdkid,
        string key,
        MurmurlySDKParams.SkinType type,
        Action<bool>? listener1,
        Action<bool>? listener2
    )
    {
        DebugHelp.LogApp("MurmurlySDK CheckState");
        var sdkParams = new MurmurlySDKParams();
        sdkParams.setGameAccountId(accountId);
        sdkParams.setLandscape(true);
        sdkParams.setNickName(name);
        sdkParams.setSdkId(sdkid);
        sdkParams.setSessionkey(key);
        sdkParams.setSkinType(type);
        setSdkParams(sdkParams);
        initialize(
            () =>
            {
                checkNewNoticeMessage();
                DebugHelp.LogApp("MurmurlySDK Init Successed");
            },
            isShown =>
            {
                listener1?.Invoke(isShown);
                DebugHelp.LogApp("MurmurlySDK Show Entrace={0}", isShown);
            }
        );
        setMurmurlyMsgReddotListener(hasNews =>
        {
            DebugHelp.LogApp("MurmurlySDK Has Red={0}", hasNews);
            listener2?.Invoke(hasNews);
        });
    }

    protected override void OnCreated() => Object.World.Quitting += onDestroy;

    protected override void OnDestroyed() => Object.World.Quitting -= onDestroy;

    /// <summary>The app's numbers for what was wrong with its start.</summary>
    public static class ErrorCode
    {
        public const int ERR_ORBEKID_DEFECT = 6000;
        public const int ERR_SDKID_DEFECT = 6001;
        public const int ERR_NICKNAME_DEFECT = 6002;
        public const int ERR_SYS_VER = 6003;
        public const int ERR_PARAMS_DEFECT = 6004;

        /// <summary>The app has the same number for both.</summary>
        public const int ERR_SESSIONKEY_DEFECT = 6002;
    }

    public sealed class MurmurlyMsgReddotListener(Action<bool>? m_callback)
        : JavaProxy("com.orbek.android.MurmurlySDK$MurmurlyMsgReddotListener")
    {
        public void onMsgReddot(int state)
        {
            if (m_callback != null)
                Hand(() => m_callback(state != 0));
        }
    }

    public sealed class MurmurlySDKInitListener(Action? m_callback1, Action<bool>? m_callback2)
        : JavaProxy("com.orbek.android.MurmurlySDK$MurmurlySDKInitListener")
    {
        public void onInitComplete()
        {
            if (m_callback1 != null)
                Hand(m_callback1);
        }

        public void onShowEntrance(int state)
        {
            if (m_callback2 != null)
                Hand(() => m_callback2(state != 0));
        }
    }
}

/// <summary>Who the player is for the companion app, and how it looks.</summary>
public sealed class MurmurlySDKParams()
    : OrbekObject(new JavaClass("com.orbek.android.core.model.MurmurlySDKParams").New())
{
    public enum SkinType
    {
        SKIN_MURMURLY,
        SKIN_VIOLET,
        SKIN_DARK,
        SKIN_LM,
        SKIN_CC_COL2,
    }

    public void setGameAccountId(string id) => Java.Call("setGameAccountId", id);

    public void setLandscape(bool isLandscape) => Java.Call("setLandscape", isLandscape);

    public void setNickName(string name) => Java.Call("setNickName", name);

    public void setSdkId(string id) => Java.Call("setSdkId", id);

    public void setSessionkey(string key) => Java.Call("setSessionkey", key);

    public void setSkinType(SkinType type) => Java.Call("setSkinType", (int)type);
}

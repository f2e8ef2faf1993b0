using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Game.Sdk;

/// <summary>
/// Tells three outside services of the player's milestones, each in its own words. Nothing goes out before an account
/// is known.
/// </summary>
public sealed partial class OrbekAdvertisementSDK : Component
{
    /// <summary>The services of which the game awaits that they have started.</summary>
    private const int Awaited = 2;

    private static OrbekAdvertisementSDK? _instance;

    private int mSDKInit;
    private volatile bool mAnalyticsInit;
    private onInitComplete? mInitCallback;
    private string mOrbekID = "";
    private string mCharacterID = "";

    public delegate void onInitComplete();

    public static OrbekAdvertisementSDK shareInstance() =>
        OrbekSDK.FindPart(ref _instance, "Advertisement");

    /// <summary>Starts the services; the listener comes once, on the main thread.</summary>
    public void initialized(onInitComplete? listener)
    {
        DebugHelp.LogApp("OrbekAdvertisementSDK initialized");
        mInitCallback = listener;
        mSDKInit = 0;
        var settings = SdkSetting.Instance;
        setupGameID();
        OutsideServices.Attribution.Initialize(
            settings.attribution_dev_key,
            settings.application_id,
            Object.Name
        );
        OutsideServices.Analytics.Check(OnAnalyticsChecked);
        if (ProfileSetting.Instance.bEnableFB)
            OutsideServices.Social.Initialize(
                CountStarted,
                isShown => DebugHelp.LogApp("social network, game shown:{0}", isShown)
            );
        else
        {
            DebugHelp.LogApp("OrbekAdvertisementSDK mSDKInit:{0}", mSDKInit);
            OrbekSDK.shareInstance().RunInMainThread(() => mInitCallback?.Invoke());
        }
    }

    /// <summary>Ties what the attribution service learns to the game's id.</summary>
    public void setupGameID()
    {
        var id = new JsonData { ["g_id"] = OrbekSDK.shareInstance().getGameId() }.ToJson();
        DebugHelp.LogApp("setupGameID:{0}", id);
        OutsideServices.Attribution.SetCustomerUserId(id);
    }

    public void setCharacterID(string id) => mCharacterID = id;

    /// <summary>An account has logged in.</summary>
    public void OnFetchOrbekID(string orbekid)
    {
        mOrbekID = orbekid;
        NoteRegistration();
        NoteLaunchOfToday();
        NoteReturnOnSecondDay();
        NoteSystemVersion();
    }

    public void OnFaceBookEventNotice(string eventName) =>
        SendFacebookEvent(eventName, ParamName.ORBEK_ID, mOrbekID);

    public void AttributionStartTracking() { }

    private void OnAnalyticsChecked(string fault)
    {
        if (fault != "")
            DebugHelp.LogError("The analytics can't be used: {0}", fault);
        mAnalyticsInit = fault == "";
        CountStarted();
    }

    private void CountStarted()
    {
        if (Interlocked.Increment(ref mSDKInit) == Awaited)
            OrbekSDK.Hand(() => mInitCallback?.Invoke());
    }
}

/*
 * Wraps the kit's shared notification object in a single C# instance, made at the first
 * shareInstance call. Answered notifications don't go to that object but to a static method of a
 * separate marker class.
 */
using Saltmere.Core.Logging;
using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Tells the kit which notifications the player has answered.</summary>
public sealed class OrbekPushNotification : OrbekObject
{
    /// <summary>
    /// Looked up when this type is first used; a name that JavaClasses doesn't know makes that
    /// first use fail.
    /// </summary>
    private static readonly JavaClass mNotifiClass = new(
        "com.orbek.sdk.push.OrbekFCMPushNotification"
    );
    private static readonly JavaClass mMakerClass = new("com.orbek.sdk.push.OrbekMessageMarker");
    private static OrbekPushNotification? _instance;

    private OrbekPushNotification()
        : base(mNotifiClass.CallStatic<JavaObject>("sharedInstance")) { }

    public static OrbekPushNotification shareInstance() =>
        _instance ??= new OrbekPushNotification();

    /// <summary>The kit starts notifications by itself.</summary>
    public void initialize() =>
        DebugHelp.LogError("[OrbekPushNotification_mObject.Call] not Completed ");

    /// <summary>
    /// JavaCalls unwraps the intent, so an empty wrapper reaches Java as null.
    /// </summary>
    public void onMessageUpdateState(OrbekObject intent) =>
        mMakerClass.CallStatic("onMessageUpdateState", intent);
}

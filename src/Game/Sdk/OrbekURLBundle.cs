using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>The addresses of the maker's services for players.</summary>
public sealed class OrbekURLBundle : OrbekObject
{
    private static readonly JavaClass mClass = new("com.orbek.sdk.OrbekURLBundle");
    private static OrbekURLBundle? _instance;

    private OrbekURLBundle()
        : base(mClass.CallStatic<JavaObject>("sharedInstance")) { }

    public static OrbekURLBundle shareInstance() => _instance ??= new OrbekURLBundle();

    public string forumURL() => Java.Call<string>("forumURL");

    public string livechatURL() => Java.Call<string>("livechatURL");

    public string serviceURL() => Java.Call<string>("serviceURL");

    /// <summary>The page on which the player rates the game; it knows the player by the present access key.</summary>
    public string reportScoreUrl() =>
        OrbekInGameReporting.Address("score")
        + $"?game_id={OrbekSDK.shareInstance().getGameId()}&signed_key={OrbekSession.currentSession.getAccesskey()}";
}

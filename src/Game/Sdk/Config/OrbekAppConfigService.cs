using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk;

/// <summary>Fetches what the service sets for all clients.</summary>
public sealed class OrbekAppConfigService()
    : OrbekObject(new JavaClass("com.orbek.sdk.service.OrbekAppConfigService").New())
{
    private const string FormatClass = "com.orbek.sdk.OrbekSDKConstant$OrbekAppConfigContentFormat";

    private static OrbekAppConfigService? _instance;

    public static OrbekAppConfigService shareInstance() => _instance ??= new();

    public void load(string name, AppConfigListener.Listener? callback) =>
        Java.Call(
            "load",
            name,
            EnumToObject(nameof(OrbekSDKConstant.OrbekAppConfigContentFormat.DEFAULT), FormatClass),
            new AppConfigListener(callback)
        );

    public sealed class AppConfigListener(AppConfigListener.Listener? callback)
        : JavaProxy("com.orbek.sdk.service.OrbekAppConfigService$AppConfigListener")
    {
        public delegate void Listener(OrbekException exception, OrbekAppConfig appConfig);

        public void onAppConfigLoadFinished(JavaObject? exception, JavaObject? appConfig)
        {
            if (callback != null)
                Hand(() => callback(new OrbekException(exception), new OrbekAppConfig(appConfig)));
        }
    }
}

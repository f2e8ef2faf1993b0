using Saltmere.Game.Sdk.Java;

namespace Saltmere.Game.Sdk.Desktop;

/// <summary>The running program, as a phone's activity: it never starts others, and nothing starts it anew.</summary>
internal sealed class PlayerActivity
{
    public static PlayerActivity CurrentActivity { get; } = new();

    public ActivityIntent Intent { get; } = new();

    /// <summary>What kits ask for as their context.</summary>
    public object Application => this;

    /// <summary>Hears what players answer to questions of the system.</summary>
    public JavaProxy? ActivityListener { get; private set; }

    public void SetActivityListener(JavaProxy listener) => ActivityListener = listener;

    /// <summary>The system has no other activities, so each ends at once as cancelled.</summary>
    public void StartActivityForResult(object intent, int requestCode) =>
        Background.Run(() => ActivityListener?.Invoke("onActivityResult", requestCode, 0, intent));

    /// <summary>The program ends by itself.</summary>
    public void ExitGame() { }
}

/// <summary>What an activity was started with.</summary>
internal sealed class ActivityIntent
{
    private readonly Dictionary<string, string> extras = [];

    public void PutExtra(string name, string value) => extras[name] = value;

    public string? GetStringExtra(string name) => extras.GetValueOrDefault(name);
}

/// <summary>A desktop's program may do what its user may: everything is granted.</summary>
internal static class Permissions
{
    public static void RequestPermissions(PlayerActivity activity, string[] names, int code) =>
        Background.Run(() =>
            activity.ActivityListener?.Invoke(
                "onRequestPermissionsResult",
                code,
                names,
                new int[names.Length]
            )
        );

    public static void RequestPermissions(PlayerActivity activity, JavaList names, int code) =>
        RequestPermissions(activity, [.. names.Items.Cast<string>()], code);
}

using Saltmere.Core.Net;
using Saltmere.Engine;
using Saltmere.Game.Guide;

namespace Saltmere.Game.Island;

/// <summary>
/// Base of what puts islands on the world map. All of them share one tap recogniser, and each answers for the slots that
/// it holds.
/// </summary>
public abstract class MapLoader : LoaderBase
{
    /// <summary>The gallery's map has no server to ask.</summary>
    internal static bool IsOnline => GameClient.Instance.session != null;

    /// <summary>See <see cref="ResIslandLoaderManager.Later"/>.</summary>
    protected void Later(Action comeIn)
    {
        if (Object.Get<ResIslandLoaderManager>() is { } map)
            map.Later(comeIn);
        else
            comeIn();
    }

    /// <summary>A guide's tap action decides first whether the tutorial lets this tap through.</summary>
    public override void OnTap(TapGesture tap)
    {
        if (tap.Selected is not { } tapped || IsKeptFromPlayer(tapped))
            return;
        base.OnTap(tap);
        if (!IsInterrupetLoader)
            OnTapEvent(tap);
    }

    public sealed override void OnTapEvent(TapGesture tap)
    {
        if (tap.Selected is { } island)
            Enter(island);
    }

    /// <summary>Opens what an island is for, if it is one of this loader's.</summary>
    public abstract void Enter(SceneObject island);

    public void EnableFinger() => Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);

    /// <summary>While a lesson has the game to itself, only the island answers that it points at.</summary>
    private static bool IsKeptFromPlayer(SceneObject island)
    {
        var guide = GuideDataManager.Instance;
        return guide.Screen.IsClosed && island.Name != guide.CurrentData.ComponentName;
    }
}

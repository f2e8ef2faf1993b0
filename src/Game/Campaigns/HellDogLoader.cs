/*
 * Handles the event island on the world map. On start it shows the island, asks the server for the
 * open state and labels the island a second later. A tap then goes by the isOpen that
 * HellDogDataManager holds at that moment.
 */
using System.Collections;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <summary>The event island on the world map; a tap opens its window while the event is open.</summary>
public sealed class HellDogLoader : MapLoader
{
    public const string Island = "HellDog_Island";

    public override void Enter(SceneObject island)
    {
        // Taps on other islands arrive here too and are ignored.
        if (island.Name != Island)
            return;
        if (DataPool.Instance.hellDogDataMgr.isOpen)
            UIManager.Instance.PushWindow(AssetFamilyName.UIHELLDOG, "HellDogWindows", false);
        else
            UITipUtil.ShowEx(Language.UNOPEN_TIPDES);
    }

    protected override void OnCreated() => iResLoaderType = ResLoaderType.HellDogLoader;

    protected override void OnStarted()
    {
        Object.Find(Island)?.SetActive(true);
        EnableFinger();
        StartRoutine(InitHellDog());
        // Asked for ahead of a tap, since Enter itself sends nothing.
        if (IsOnline)
            new HellDogActivityRequest().QueryHellDogActivityOpenState();
    }

    private IEnumerator InitHellDog()
    {
        yield return Wait.Seconds(1);
        Object
            .Find(Island)
            ?.Get<MapSlot>()
            ?.Show(Localization.Instance.GetString(Language.HELLDOG_TIPDES));
    }
}

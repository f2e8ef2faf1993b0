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
        if (IsOnline)
            new HellDogActivityRequest().QueryHellDogActivityOpenState();
    }

    /// <summary>The event may open or end while the player looks at the map.</summary>
    private IEnumerator InitHellDog()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            var (texts, isOpen) = (Localization.Instance, DataPool.Instance.hellDogDataMgr.isOpen);
            var name = texts.GetString(Language.HELLDOG_TIPDES);
            Object
                .Find(Island)
                ?.Get<MapSlot>()
                ?.Show(isOpen ? name : texts.GetStringFormat(Language.EVENT_ISLAND_CLOSED, name));
        }
    }
}

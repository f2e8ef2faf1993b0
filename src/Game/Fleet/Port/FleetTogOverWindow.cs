using System.Collections;
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.HomePort;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Tells that the ships of a port, of an island, of the arena or of a fleet carry too much, and leads there.</summary>
public sealed class FleetTogOverWindow : UIWindow
{
    private const float BeforeArena = 0.5f;
    private const float BeforeFleet = 1;

    /// <summary>For the server's reply, without which the arena doesn't open.</summary>
    private const float LongestWait = 10;

    public Label? mDesc;
    public Button? btnGo;
    public Button? btnExit;

    private enum Place
    {
        Port = 1,
        Island,
        Arena,

        /// <summary>One of the player's own fleets, by its number.</summary>
        Fleet = 5,
    }

    private static PlayerMainSceneParams Alarm => PlayerMainSceneParams.Instance;

    /// <summary>The first value names the place; the second is a reason or an amount, as the message's type says.</summary>
    public void SetDesc(List<int> paramList)
    {
        if (paramList.Count < 2 || Alarm.msgType is not (1 or 2))
            return;
        var isAmount = Alarm.msgType == 2;
        mDesc!.Text = Spelling.Fill(
            Text(isAmount ? Language.FLEET_OVERTOG_2 : Language.FLEET_OVERTOG_1),
            Text(paramList[0]),
            isAmount ? paramList[1] : Text(paramList[1])
        );

        static string Text(int id) => Localization.Instance.GetString(id);
    }

    public void OnBtnGoClick()
    {
        var id = Alarm.objectId;
        UIManager.Instance.PopWindow(this);
        switch ((Place)Alarm.fleetType)
        {
            case Place.Port:
                UIManager
                    .Instance.PushWindow(AssetFamilyName.UIMILITARYPORT, "UIMilitaryPort")
                    ?.Get<UIMilitaryPortWindow>()
                    ?.BuildId = id;
                break;
            case Place.Island:
                new ResIslandRequest
                {
                    OnSuccess = reply => GoToIsland(id, reply.JsonObject),
                }.GetResIslandFleetInfo(id);
                break;
            case Place.Arena:
                if (
                    World.Current.FindFirst<UIMainWindow>()?.btnArena
                    is not { Object.IsActive: true } arena
                )
                    return;
                // This window is on its way out, and takes its own routines along.
                OrbekCore.Instance.GetAppInstance().AppStartRoutine(pushArenaWindow(arena));
                break;
            case Place.Fleet:
                var fleets = UIShipFleetManager.Instance;
                (fleets.NowShipFleetType, fleets.NowFleetIndex) = (ShipFleetType.EditFleet, id - 1);
                WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here());
                break;
        }
        Alarm.ClearFleetTogInfo();
    }

    /// <summary>The player has read it, and leaves it at that.</summary>
    public void OnBtnExitClick()
    {
        Alarm.ClearFleetTogInfo();
        UIManager.Instance.PopWindow(this);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        btnGo.onClickAddListener(OnBtnGoClick);
        btnExit.onClickAddListener(OnBtnExitClick);
    }

    private static void GoToIsland(int island, JsonData? reply)
    {
        if (JsonUtil.GetJsonList(reply, "ship_data_list") is not { } sent)
            return;
        var fleets = UIShipFleetManager.Instance;
        fleets.Defend_Ship_List = FleetPlan.Read(sent);
        (fleets.NowShipFleetType, fleets.ConfigDefendIslandId) = (
            ShipFleetType.ResIslandDefend,
            island
        );
        WayBack.Go(AssetFamilyName.SCENE_FLEET, WayBack.Here());
    }

    private static IEnumerator pushArenaWindow(Button arena)
    {
        yield return Wait.Seconds(BeforeArena);
        arena.Click();
        var last = Clock.Now + LongestWait;
        yield return Wait.Until(() => FindArena() != null || Clock.Now > last);
        // The player sees where he is led.
        yield return Wait.Seconds(BeforeFleet);
        if (FindArena() != null)
            UICompetitionWindow.LoadFleetScene(true, null);

        static UICompetitionWindow? FindArena() => World.Current.FindFirst<UICompetitionWindow>();
    }
}

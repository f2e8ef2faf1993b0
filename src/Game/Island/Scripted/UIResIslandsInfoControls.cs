using System.Globalization;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Campaigns;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A resource island, to be taken or guarded.</summary>
public sealed class UIResIslandsInfoResIslandControl : UIResIslandsInfoControl
{
    /// <summary>Its row.</summary>
    [Derived]
    public int IslandType { get; set; }

    /// <summary>A <see cref="ResislandDefendAtack"/>.</summary>
    [Derived]
    public int iResislandDefendAtack { get; set; }

    public override void Init()
    {
        var isOwn = iResislandDefendAtack == ResislandDefendAtack.Defend;
        btnAttack!.Object.Find("Text")!.Get<Label>()!.Text = Localization.Instance.GetString(
            isOwn ? Language.RESISLAND_FLEET_CONFIG : Language.SHARE_BTN_ATTACK
        );
        btnAttack.onClickAddListener(() =>
        {
            if (isOwn)
                ResIslandRoad.Guard(IslandType);
            else
                ResIslandRoad.Attack(IslandType);
        });
        if (ConfigManager.GetInstance().ResIsland().GetItem(IslandType) is not { } row)
            return;
        IslandName!.Text = row.Name;
        AddGain(
            row.ResType,
            Localization.Instance.GetStringFormat(
                Language.ISLANDMAP_UI_RES_PRODUCE_TIME,
                (row.Production * 60).ToString("n0", CultureInfo.InvariantCulture)
            )
        );
        if (MapLoader.IsOnline)
            OnResume();
    }

    /// <summary>Asks who guards it now.</summary>
    public void OnResume() =>
        new ResIslandRequest
        {
            OnSuccess = reply =>
            {
                if (IsDestroyed)
                    return;
                var ships = JsonUtil.GetValues(reply.JsonObject, "ship_data_list");
                SetDefendForce(ships.Select(ship => JsonUtil.GetInt32(ship, "type", 0)));
                FightingValue = ships.Sum(ship => JsonUtil.GetInt64(ship, "fight_power", 0));
            },
        }.GetResIslandFleetInfo(IslandType);
}

/// <summary>A rival, whose port can be scouted.</summary>
public sealed class UIResIslandsInfoPvpControl : UIResIslandsInfoControl
{
    /// <summary>His place on the world map.</summary>
    [Derived]
    public int PvpIslandId { get; set; }

    public override void Init()
    {
        var rivals = DataPool.Instance.pvpIslandDataMgr;
        IslandName!.Text =
            $"{rivals.GetEnemyName(PvpIslandId)}  Lv.{rivals.GetEnemyLv(PvpIslandId)}";
        btnAttack.onClickAddListener(OnButtonAttackClick);
        if (!MapLoader.IsOnline)
            return;
        new PvpPlunderResRequest
        {
            OnSuccess = reply =>
            {
                if (IsDestroyed)
                    return;
                FightingValue = JsonUtil.GetInt64(reply.JsonObject, "fight_power", 0);
                foreach (var reward in JsonUtil.GetValues(reply.JsonObject, "reward_list"))
                    AddGain(
                        JsonUtil.GetInt32(reward, "reward_type", 0),
                        $"{JsonUtil.GetInt32(reward, "reward_num", 0)}"
                    );
            },
        }.Preview(PvpIslandId);
    }

    public void OnButtonAttackClick() =>
        new PvpDetectRequest
        {
            OnSuccess = reply =>
            {
                var raid = PlayerMainSceneParams.Instance;
                var rivals = DataPool.Instance.pvpIslandDataMgr;
                raid.ClearRaid();
                raid.Init(reply.JsonObject);
                raid.IslandId = PvpIslandId;
                raid.Name = rivals.GetEnemyName(PvpIslandId);
                raid.Lv = rivals.GetEnemyLv(PvpIslandId);
                SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_PLAYERMAIN, false);
            },
        }.Detect(PvpIslandId);
}

/// <summary>A campaign's stage.</summary>
public sealed class UIResIslandsInfoPveControl : UIResIslandsInfoControl
{
    public Label? islandDes;

    [Derived]
    public int CarbonId { get; set; }

    public override void Init()
    {
        var tables = ConfigManager.GetInstance();
        btnAttack.onClickAddListener(OnPveAttackClick);
        if (ConfigCarbonService.Instance.GetCarbonItemByID(CarbonId) is not { } row)
            return;
        (IslandName!.Text, islandDes!.Text) = (row.Name, row.Des);
        FightingValue = tables.CarbonIsland().GetItem(CarbonId)?.RecommendPower ?? 0;
        SetDefendForce(
            tables.CarbonShip().GetListItem(CarbonId)?.Values.Select(ship => ship.ShipType) ?? []
        );
        foreach (
            var gain in tables.CarbonFixedReward().GetListItem(CarbonId)?.Values.ToArray() ?? []
        )
            if (gain.RewardNum > 0)
                AddGain(gain.RewardType, $"{gain.RewardNum}");
    }

    public void OnPveAttackClick()
    {
        var needed = ConfigCarbonService.Instance.GetCarbonItemByID(CarbonId)?.NeedRoleLv ?? 0;
        if (DataPool.Instance.roleDataMgr.Lv < needed)
            UITipUtil.ShowEx(Language.COMM_POST_LV_DISSATISFY);
        else
            CampaignRoad.ToFleet(CarbonId);
    }
}

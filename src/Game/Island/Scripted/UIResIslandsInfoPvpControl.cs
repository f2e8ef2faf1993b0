using System.Globalization;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A rival, whose port can be scouted.</summary>
public sealed class UIResIslandsInfoPvpControl : UIResIslandsInfoControl
{
    public Label? TitleName;
    public Label? LevelValue;
    public SceneObject? resCell;
    public SceneObject? resListParent;

    /// <summary>His place on the world map.</summary>
    [Derived]
    public int PvpIslandId { get; set; }

    private static PvpIslandDataManager Rivals => DataPool.Instance.pvpIslandDataMgr;

    public override void Init()
    {
        TitleName!.Text = Rivals.GetEnemyName(PvpIslandId);
        LevelValue!.Text = LevelText.Loud(Rivals.GetEnemyLv(PvpIslandId));
        btnAttack.onClickAddListener(OnButtonAttackClick);
        if (!MapLoader.IsOnline)
            return;
        new PvpPlunderResRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                foreach (var reward in JsonUtil.GetValues(reply.JsonObject, "reward_list"))
                    InitResInfo(reward);
            },
        }.Preview(PvpIslandId);
    }

    /// <summary>Adds what a raid would bring.</summary>
    public void InitResInfo(JsonData reward)
    {
        var amount = JsonUtil.GetInt32(reward, "reward_num", 0);
        if (amount > 0)
            AddGain(
                resCell!,
                resListParent!,
                GetIcon(JsonUtil.GetInt32(reward, "reward_type", 0)),
                amount.ToString(CultureInfo.InvariantCulture)
            );
    }

    public void OnButtonAttackClick() =>
        new PvpDetectRequest
        {
            Always = reply =>
            {
                var raid = PlayerMainSceneParams.Instance;
                raid.ClearRaid();
                raid.Init(reply.JsonObject);
                raid.IslandId = PvpIslandId;
                raid.Name = Rivals.GetEnemyName(PvpIslandId);
                raid.Lv = Rivals.GetEnemyLv(PvpIslandId);
                WayBack.Go(AssetFamilyName.SCENE_PLAYERMAIN, WayBack.Here());
            },
        }.Detect(PvpIslandId);
}

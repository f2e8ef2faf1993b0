using Saltmere.Core.Data;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>A counter of a top bar: what the player has of something and, where there is a limit, how full its store is.</summary>
public sealed class UITopPanelTempResCell : Component
{
    public Label? resValue;
    public Image? imgResIcon;
    public Image? imgFilled;

    /// <summary>What it counts, see <see cref="RES_TYPE"/>; to be set before its first frame.</summary>
    [Derived]
    public int NowType { get; set; }

    private GoodsItemBase? goods;

    private int Reward =>
        NowType switch
        {
            RES_TYPE.GOLD => RewardType.GOLD,
            RES_TYPE.STEEL => RewardType.STEEL,
            RES_TYPE.OIL => RewardType.OIL,
            RES_TYPE.ALUMINUM => RewardType.ALUMINUM,
            RES_TYPE.DIAMOND => RewardType.DIAMOND,
            RES_TYPE.MEDAL => RewardType.MEDAL,
            RES_TYPE.RECRUIT_SILVER => RewardType.SILVER,
            RES_TYPE.RECRUIT_GOLDER => RewardType.GOLDEN,
            RES_TYPE.UNION_MONEY => RewardType.UNIONCOIN,
            RES_TYPE.Prize => RewardType.PRIZE,
            RES_TYPE.ticket => RewardType.REWAED_TYPE_TICKET,
            _ => RewardType.Unknown,
        };

    private long? Balance
    {
        get
        {
            var role = DataPool.Instance.roleDataMgr;
            return NowType switch
            {
                RES_TYPE.GOLD => role.Gold,
                RES_TYPE.STEEL => role.Steel,
                RES_TYPE.OIL => role.Oil,
                RES_TYPE.ALUMINUM => role.Aluminum,
                RES_TYPE.DIAMOND => role.Diamond,
                RES_TYPE.MEDAL => role.Medal,
                RES_TYPE.RECRUIT_SILVER => role.Recruit_silver,
                RES_TYPE.RECRUIT_GOLDER => role.Recruit_golden,
                RES_TYPE.UNION_MONEY => DataPool.Instance.guildDataMgr.UnionCoin,
                RES_TYPE.Prize => role.Prize,
                RES_TYPE.ticket => role.ticket,
                _ => null,
            };
        }
    }

    /// <summary>Shows the present balance.</summary>
    public void Init()
    {
        if (Balance is not { } balance)
            return;
        SetResValue(balance);
        StoreGroove.Show(
            imgFilled,
            balance,
            CapacityCalculation.Instance.GetMaxValueByType(Reward)
        );
    }

    public void SetFilledValue(float value) => imgFilled!.Amount = value;

    public void SetResValue(long value) => resValue!.Text = ShortNumber.Short(value);

    /// <summary>Explains what it counts.</summary>
    public void OnDownClick(SceneObject obj)
    {
        GoodsDataManager.Instance.DisplayGoodDetail(goods!, Object, true);
        // The counter shortens large numbers.
        UIManager
            .Instance.GetTopWindowSceneObject()
            ?.Get<UIItemPreviewWindow>()
            ?.ShowOwned(Balance ?? 0);
    }

    protected override void OnStarted()
    {
        goods = GoodsDataManager.Instance.GetGoodType(Reward);
        goods.InitGoodsData(NowType, 1, 0);
        imgResIcon!.SetSprite(goods.GoodsIconSprite);
        Init();
        Object.GetOrAdd<ButtonItem>().SetOnClickAction(() => OnDownClick(Object));
    }
}

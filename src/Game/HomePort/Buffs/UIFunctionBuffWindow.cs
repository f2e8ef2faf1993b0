using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>All bonuses that a player can have for a time, in force or not.</summary>
public sealed class UIFunctionBuffWindow : UIAnimationWindow
{
    public UIFunctionBuffCell? monthCardControl;
    public UIFunctionBuffCell? protectControl;
    public UIFunctionBuffCell? dockWeightControl;

    public static void Open() =>
        UIManager.Instance.PushWindowWithBlueprint(UIDefine.UIFunctionBuff, false);

    public override void OnEnter()
    {
        base.OnEnter();
        var news = PushEventNotifyCenter.Instance;
        news.AddNotification(ProtocolFeature.OnRole, this);
        news.AddNotification(ProtocolFeature.OnRoleShop, this);
    }

    public void OnRole()
    {
        monthCardControl!.InitData();
        protectControl!.InitData();
    }

    public void OnRoleShop()
    {
        protectControl!.InitData();
        dockWeightControl!.InitData();
    }
}

/// <summary>A bonus in the list: how long it still lasts, or the way to buy it.</summary>
public sealed class UIFunctionBuffCell : Component
{
    private static readonly Dictionary<int, (int Shop, int Goods)> offers = new()
    {
        [FunctionBuff.BuffType.MonthCard] = (BuyShopType.Normal, BuyType.BuyMonthCard),
        [FunctionBuff.BuffType.Protect] = (BuyShopType.Carda, CardType.Protect),
        [FunctionBuff.BuffType.WeightControl] = (BuyShopType.Carda, CardType.DockCost),
    };

    /// <summary>One of <see cref="FunctionBuff.BuffType"/>.</summary>
    public int buffType;

    public Image? filedValue;
    public Label? buffName;
    public Label? buffDes;
    public Label? buffEndTime;
    public Button? btnBuy;

    /// <summary>What shows only while the bonus is in force.</summary>
    public SceneObject? filledObj;

    public static void Buy(int buffType) =>
        UIShopBuyWindow.Open(offers[buffType].Shop, offers[buffType].Goods);

    public void InitData()
    {
        var buff = FunctionBuff.Of(buffType);
        var isInForce = buff != null;
        filledObj!.SetActive(isInForce);
        btnBuy!.Object.SetActive(!isInForce);
        Object.Get<Image>().SetSprite(AssetFamilyName.UICOMMON, isInForce ? "RowOn" : "Row");
        buffName!.Text = buff?.Name ?? FunctionBuff.NameOf(buffType);
        buffDes!.Text = buff?.Words ?? Localization.Instance.GetString(Language.MAIN_NO_BONUS);
        if (buff == null)
        {
            UITimeCountDownCommon.Remove(buffEndTime!);
            return;
        }
        // Nobody knows when a protection without a card began.
        filedValue!.Object.Parent!.SetActive(buff.StartTime != 0);
        ShowElapsed();
        UITimeCountDownCommon.Count(buffEndTime!, buff.EndTime, InitData, eachSecond: ShowElapsed);

        void ShowElapsed() => filedValue.Amount = buff.Elapsed;
    }

    protected override void OnStarted()
    {
        btnBuy.onClickAddListener(() =>
        {
            UIManager.Instance.PopWindow();
            Buy(buffType);
        });
        InitData();
    }
}

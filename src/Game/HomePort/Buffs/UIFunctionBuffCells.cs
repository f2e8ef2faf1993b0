using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;
using static Saltmere.Game.HomePort.FunctionBuff;

namespace Saltmere.Game.HomePort;

/// <summary>A bonus in the list: how long it still lasts, or the way to buy it.</summary>
public abstract class UIFunctionBuffCellBase : Component
{
    public Image? filedValue;
    public Label? buffName;
    public Label? buffDes;
    public Label? buffEndTime;
    public Button? btnBuy;

    /// <summary>What shows only while the bonus is in force.</summary>
    public SceneObject? filledObj;

    /// <summary>Whether the bonus is in force.</summary>
    public bool IsBuff
    {
        set
        {
            filledObj!.SetActive(value);
            btnBuy!.Object.SetActive(!value);
            Object.Get<Image>().SetSprite(AssetFamilyName.UICOMMON, value ? "RowOn" : "Row");
        }
    }

    /// <summary>One of <see cref="BuffType"/>.</summary>
    protected abstract int Kind { get; }

    public void InitData()
    {
        var buff = Of(Kind);
        IsBuff = buff != null;
        buffName!.Text = buff?.Name ?? NameOf(Kind);
        buffDes!.Text = buff == null ? "" : WordsOf(buff);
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

    public abstract void OnBtnBuyClick();

    protected virtual string WordsOf(FunctionBuff buff) => buff.Words;

    protected override void OnStarted()
    {
        btnBuy.onClickAddListener(() =>
        {
            UIManager.Instance.PopWindow();
            OnBtnBuyClick();
        });
        InitData();
    }
}

public sealed class UIFunctionBuffMonthCardControl : UIFunctionBuffCellBase
{
    protected override int Kind => BuffType.MonthCard;

    public static void Buy() => UIShopBuyWindow.Open(BuyShopType.Normal, BuyType.BuyMonthCard);

    public override void OnBtnBuyClick() => Buy();
}

public sealed class UIFunctionBuffProtectControl : UIFunctionBuffCellBase
{
    protected override int Kind => BuffType.Protect;

    public override void OnBtnBuyClick() =>
        UIShopBuyWindow.Open(BuyShopType.Carda, CardType.Protect);
}

public sealed class UIFunctionBuffDockWeightControl : UIFunctionBuffCellBase
{
    protected override int Kind => BuffType.WeightControl;

    public override void OnBtnBuyClick() =>
        UIShopBuyWindow.Open(BuyShopType.Carda, CardType.DockCost);

    protected override string WordsOf(FunctionBuff buff) =>
        Localization.Instance.GetString(Language.UIFunctionBuffDockWeightControlAddTen);
}

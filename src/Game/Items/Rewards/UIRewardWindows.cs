using System.Globalization;
using System.Numerics;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>Shows rewards one after another, each large, and in the end all of them.</summary>
public sealed class UIRewardWindows : UIWindow
{
    private const float FadeTime = 0.4f;

    /// <summary>How many are left, with the one that is shown.</summary>
    public Label? tipNum;

    public Button? nextBtn;
    public Button? skipBtn;
    public SceneObject? displayGoodsParent;

    /// <summary>The model of the cells.</summary>
    public GoodsDisplayCell? goodsDisplayCell;

    private int currentDisplayIndex;

    [Derived]
    public GoodsDisplayCell? currentDisplayGood { get; private set; }

    /// <summary>Set it, then call <see cref="BeginDisplayGoodsEvent"/>.</summary>
    [Derived]
    public List<GoodsItemBase> DataList { get; set; } = [];

    public void BeginDisplayGoodsEvent()
    {
        currentDisplayIndex = 0;
        DisplayGoods();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        nextBtn.onClickAddListener(NextDisplayGoods);
        skipBtn.onClickAddListener(SkipAllDisplayGoods);
    }

    private void DisplayGoods()
    {
        displayGoodsParent!.DestroyChildrenByTrans();
        var isLast = currentDisplayIndex == DataList.Count - 1;
        skipBtn!.Object.SetActive(!isLast);
        nextBtn!.Object.GetInChildren<Label>()!.Text = Localization.Instance.GetString(
            isLast ? Language.SHARE_BTN_CONFIRM : Language.SHOW_NEXT
        );
        tipNum!.Text = (DataList.Count - currentDisplayIndex).ToString(
            CultureInfo.InvariantCulture
        );
        var made = goodsDisplayCell!.Object.Clone(displayGoodsParent);
        made.SetActive(true);
        made.LocalPosition = Vector3.Zero;
        currentDisplayGood = made.Get<GoodsDisplayCell>()!;
        currentDisplayGood.InitGoodsData(DataList[currentDisplayIndex]);
        currentDisplayGood.FadeOut(FadeTime, 0);
    }

    private void NextDisplayGoods()
    {
        if (currentDisplayIndex >= DataList.Count - 1)
        {
            SkipAllDisplayGoods();
            return;
        }
        currentDisplayIndex++;
        DisplayGoods();
    }

    private void SkipAllDisplayGoods()
    {
        UIManager.Instance.PopWindow();
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIREWARD, nameof(UIAllGoodsDisplay))
            ?.Get<UIAllGoodsDisplay>()
            ?.DataList = DataList;
    }
}

/*
 * Lists goods as entries under one parent and opens the details of the one tapped. ShowRewardList
 * sets the texts, keeps the list and adds an entry for each reward. An entry knows only its index
 * and reports it through OnClickAction; the window then uses that number both for the list and for
 * the child under RewardParent. List order and child order therefore have to agree.
 */
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Items;

/// <summary>What a chest or a package may hold; a tap on an entry tells more of it.</summary>
public sealed class UIPreviewRewardListWindow : UIWindow
{
    public Button? PopBtn;
    public Button? ConfirmBtn;
    public Label? Title;
    public Label? TextDecp;
    public Label? Tip;
    public SceneObject? RewardParent;

    /// <summary>
    /// The caller's own list, not a copy; an entry's Index is a position in it.
    /// </summary>
    [Derived]
    public List<GoodsItemBase> RewardList { get; private set; } = [];

    /// <summary>
    /// Expects RewardParent to be empty, since entries are added after whatever stands there and
    /// nothing is cleared first.
    /// </summary>
    public void ShowRewardList(string title, string decp, string tip, List<GoodsItemBase> rewards)
    {
        SetInfo(title, decp, tip);
        RewardList = rewards;
        foreach (var (index, reward) in rewards.Index())
            AddReward(reward, index);
    }

    public void SetInfo(string title, string decp, string tip) =>
        (Title!.Text, TextDecp!.Text, Tip!.Text) = (title, decp, tip);

    public void AddReward(GoodsItemBase item, int index)
    {
        var made = AssetLoader.Instance.LoadSceneObject(
            AssetFamilyName.UIITEMPREVIEW,
            nameof(UIPreviewRewardItem)
        );
        if (made?.Get<UIPreviewRewardItem>() is not { } entry)
            return;
        entry.Index = index;
        entry.OnClickAction = OnRewardItemClick;
        entry.SetInfo(item);
        // Attached once it is filled, and placed relative to the new parent instead of keeping its
        // place in the world.
        made.SetParent(RewardParent, keepWorld: false);
    }

    public void OnClose() => UIManager.Instance.PopWindow();

    /// <summary>
    /// Index 2 means the third reward and also the third child, which is passed along as the object
    /// that was tapped.
    /// </summary>
    public void OnRewardItemClick(int index) =>
        GoodsDataManager.Instance.DisplayGoodDetail(
            RewardList[index],
            RewardParent!.Child(index),
            true
        );

    protected override void OnStarted()
    {
        base.OnStarted();
        ConfirmBtn.onClickAddListener(OnClose);
    }
}

/// <summary>An entry of it.</summary>
public sealed class UIPreviewRewardItem : Component
{
    public Button? CellInfoBtn;
    public Image? Icon;

    /// <summary>Stays as the template has it for what has no mark of its kind.</summary>
    public Image? TypeICon;

    public Image? Quality;
    public Label? Num;

    [Derived]
    public int Index { get; set; }

    [Derived]
    public Action<int>? OnClickAction { get; set; }

    public void SetInfo(GoodsItemBase item)
    {
        Icon!.Sprite = item.GoodsIconSprite;
        Quality!.Sprite = item.GoodsQualitySprite;
        Num!.Text = item.GoodsRewardNum;
        if (item.GoodsTypeSprite == null)
            return;
        TypeICon!.Sprite = item.GoodsTypeSprite;
        // Setting the sprite alone wouldn't show a mark whose object is switched off in the
        // template.
        TypeICon.Object.SetActive(true);
    }

    /// <summary>
    /// Index and action are read at the tap, so they may be set before or after the button is
    /// hooked up. Without an action a tap does nothing.
    /// </summary>
    public void OnClick() => OnClickAction?.Invoke(Index);

    protected override void OnStarted() => CellInfoBtn.onClickAddListener(OnClick);
}

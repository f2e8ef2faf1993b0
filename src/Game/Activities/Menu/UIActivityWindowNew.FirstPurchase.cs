/*
 * Runs the page of the first-purchase present, from showing its rewards to collecting them.
 * FindFirstPurchase looks up the objects and must run before the methods that fill the page or set
 * the button's label. RefreshFirstPayToggle copies the goal's progress into currentType and
 * currentAchievementId, and a changed status alters the label or removes the entry.
 * PayButtonClickEvent reads the same two fields to choose between taking the present and opening
 * the shop.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <content>The present for the first purchase.</content>
public sealed partial class UIActivityWindowNew
{
    private const int FirstShopRewardType = 6;

    private SceneObject? firstPayReward;

    /// <summary>Its first child is the model of a reward.</summary>
    private SceneObject? firstPayRewardContent;
    private Button? _btnGetReward;
    private int currentAchievementId;

    /// <summary>0 before the first purchase, 1 while the present waits, 2 once it was taken.</summary>
    private int currentType;

    public void RefreshFirstPayToggle(object? data = null)
    {
        var activity = ConfigManager
            .GetInstance()
            .ActivityMenu()
            .GetItem((int)ActivityEnum.FirstPay);
        foreach (var goal in (activity?.AchievementList).Elements())
        {
            var id = goal.ToInt32();
            // A goal without known progress leaves the fields as they are. If several have
            // progress, the last one decides.
            if (DataPool.Instance.achievementDataMgr.GetItemData(id) is not { } progress)
                continue;
            // Acts on a change only. Otherwise each refresh after the present was taken would send
            // the player back to the sign-in page.
            if (progress.Status != currentType)
            {
                // Set first, because SetFirstPayStatusUI reads it.
                currentType = progress.Status;
                SetFirstPayStatusUI();
            }
            currentAchievementId = id;
        }
    }

    /// <summary>
    /// Status 0 needs no step, as FindFirstPurchase has already set the label for it.
    /// </summary>
    public void SetFirstPayStatusUI()
    {
        if (currentType == 2)
            SetToggleActive();
        else if (currentType == 1)
            SetPayLabel(Language.UIAchievementGetText);
    }

    /// <summary>The present was taken: its entry goes, and the sign-ins come first.</summary>
    public void SetToggleActive()
    {
        if (currentType != 2)
            return;
        toggles[0].Object.SetActive(false);
        toggles[1].IsOn = true;
        // toggleDic leads from a toggle to the object it shows, so the pages change along with the
        // entries.
        toggleDic[toggles[0]].SetActive(false);
        toggleDic[toggles[1]].SetActive(true);
    }

    public void ShowFirstShopRewardItems()
    {
        var tables = ConfigManager.GetInstance();
        // The rewards are found in three steps: the last GiftShop row of this type gives an id,
        // the last GiftType row with that GiftShopId gives an ItemGroup, and GiftData lists the
        // items under it. A missing row counts as 0 for the next step.
        var gift =
            tables.GiftShop().GetItems().LastOrDefault(row => row.Type == FirstShopRewardType)?.Id
            ?? 0;
        var items =
            tables
                .GiftType()
                .GetConfig()
                .Values.LastOrDefault(row => row.GiftShopId == gift)
                ?.ItemGroup
            ?? 0;
        var model = firstPayRewardContent!.Child(0);
        // The first item fills the model itself and later ones fill clones, so three items need
        // two clones. Clones aren't removed here, so call this once for a page.
        var cell = model;
        if (tables.GiftData().GetListItem(items) is not { } held)
            return;
        foreach (var item in held.Values)
        {
            // The model is already filled when it is cloned, so the method called here must set
            // everything that differs between items, including the scale that a captain leaves on
            // the icon.
            InitFirstPayRewardItemInfo(cell ?? model.Clone(firstPayRewardContent), item);
            cell = null;
        }
    }

    public void InitFirstPayRewardItemInfo(SceneObject cell, ConfigItemGiftData data)
    {
        var goods = GoodsDataManager.Instance.Make(data.Type, data.ItemId, 1, data.Amount);
        var frame = cell.Find("img_quality")!;
        frame.Get<Image>().SetSprite(goods.GoodsQualitySprite);
        var icon = frame.Find("img_reward")!.Get<Image>()!;
        icon.SetSprite(goods.GoodsIconSprite);
        SetSprite(data, icon);
        // Finds the label even while it is inactive.
        cell.GetInChildren<Label>(inactive: true)!
            .SetValue($"×{GetRewardNum(data.Type, data.Amount)}");
        cell.Get<Button>()
            .onClickAddListener(() =>
                GoodsDataManager.Instance.DisplayGoodDetail(goods, cell, true)
            );
    }

    /// <summary>Captains are portraits.</summary>
    public void SetSprite(ConfigItemGiftData data, Image icon) =>
        icon.Object.LocalScale = data.Type == RewardType.CAPTAIN ? new(0.8f, 1.2f, 1) : new(1);

    public string GetRewardNum(int type, int rewardNum) =>
        SignRewardItemData.CountOf(type, rewardNum);

    public void PayButtonClickEvent()
    {
        // Status 1 takes the present; any other opens the shop.
        if (currentType == 1)
            ActivityRewards.Take(currentAchievementId);
        else
            new RoleShopRequest
            {
                // The shop opens only once the reply is there, as its gift_list fills the tab.
                OnSuccess = reply =>
                    UINewShopWindow
                        .ShowShopTab(ShopType.Res)
                        ?.InitShopData(JsonUtil.GetJsonArray(reply.JsonObject, "gift_list")),
            }.GetGigtItemList();
    }

    private void FindFirstPurchase()
    {
        firstPayReward = Object.Find($"{Panels}/panel_firstPayReward")!;
        firstPayRewardContent = firstPayReward.Find("img_rewardBg/Scroll View/Viewport/Content");
        _btnGetReward = firstPayReward.Find("btn_getReward")!.Get<Button>();
        // currentType starts at 0 and a refresh acts only on a change, so the label for that state
        // has to be set here.
        SetPayLabel(Language.PAY_AT_ONCE);
        if (Localization.Instance.GetLanguageType() == SystemLanguage.English)
            firstPayReward
                .Find("img_info")!
                .Get<Image>()
                .SetSprite(AssetFamilyName.ATLAS_ENATLAS, "com_first-charge_image_01");
    }

    private void SetPayLabel(int text) =>
        _btnGetReward!
            .Object.Child(0)
            .Get<Label>()!
            .SetValue(Localization.Instance.GetString(text));
}

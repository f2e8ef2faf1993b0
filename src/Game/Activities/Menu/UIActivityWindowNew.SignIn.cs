using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <content>The sign-ins of the month, a cell for each day.</content>
public sealed partial class UIActivityWindowNew
{
    private const int Days = 30;

    private readonly List<SceneObject> lstSign = [];

    /// <summary>Where the days stand.</summary>
    public SceneObject? dailyContent;

    /// <summary>The model of a day.</summary>
    public SceneObject? cellTransform;

    /// <summary>Fills the days, and makes them at first.</summary>
    public void InitInfo()
    {
        var rewards = SignRewardItemData.OfGroup(DataPool.Instance.signDataMgr.CurrentGroup_Index);
        while (lstSign.Count < Days)
            lstSign.Add(cellTransform!.Clone(dailyContent));
        cellTransform!.SetActive(false);
        for (var day = 1; day <= Days; day++)
        {
            var cell = lstSign[day - 1];
            cell.SetActive(rewards.ContainsKey(day));
            if (rewards.TryGetValue(day, out var reward))
                InitCellInfo(cell, day, reward);
        }
    }

    /// <summary>Today can be pressed, or the next missed day once today is signed.</summary>
    public void InitCellInfo(SceneObject cell, int day_index, SignRewardItemData rewardData)
    {
        var data = DataPool.Instance.signDataMgr;
        var isSigned = day_index <= data.HaveSigned_Number;
        var isNext = day_index == data.HaveSigned_Number + 1;
        var isToday = isNext && data.Today_Ischeckin == 0;
        var isMissed = isNext && !isToday && data.Add_checkin_count > 0;
        cell.Child(0)
            .Get<Label>()!
            .SetValue(Localization.Instance.GetStringFormat(Language.SIGN_DAY, day_index));
        cell.Find("img_received")!.SetActive(isSigned);
        cell.Find("img_currentBg")!.SetActive(isToday);
        cell.Find("text_Supple")!.SetActive(isMissed);
        var count = cell.Find("text_rewardNum")!;
        count.SetActive(!isSigned);
        count.Get<Label>()!.SetValue(GetRewardNum(rewardData.Reward_Type, rewardData.Reward_Num));
        var goods = rewardData.MakeGoods();
        cell.Find("img_item")!.Get<Image>().SetSprite(goods.GoodsIconSprite);
        cell.GetOrAdd<ButtonItem>()
            .SetOnClickAction(
                isToday || isMissed
                    ? SignClick
                    : () => GoodsDataManager.Instance.DisplayGoodDetail(goods, cell, true)
            );
    }

    /// <summary>The days change once the server has signed.</summary>
    public void SignClick() => SignRequest.Sign();

    public void moveGroup() => InitInfo();

    public void OnSignChange()
    {
        if (lstSign.Count > 0)
            moveGroup();
    }
}

using Saltmere.Core.Data;
using Saltmere.Core.Text;
using Saltmere.Core.Time;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.Ships;

namespace Saltmere.Game.UI;

/// <summary>Prices, bonuses and texts that many windows show, and the sparks of their buttons.</summary>
public sealed partial class UICommonManager
{
    private const int MinutesInHour = 60;

    /// <summary>Diamonds that it costs to finish now.</summary>
    /// <param name="endTime">In server seconds.</param>
    public int GetGamCostValue(int endTime) =>
        GetCostValue(endTime - TimeSync.Instance.GetServerTime());

    /// <summary>Diamonds that these seconds cost.</summary>
    public int GetCostValue(int seconds)
    {
        var units = Const.DIAMOND_UNIT_TIME == 0 ? 0 : seconds / Const.DIAMOND_UNIT_TIME;
        return Const.UNIT_TIME_COST_DIAMOND * (units + 1);
    }

    /// <summary>Whether there is no room for another thing; the player is told.</summary>
    public bool IsWarehouseCapacityOut()
    {
        var bag = DataPool.Instance.bagDataMgr;
        if (bag.BagSumCapacity >= bag.ListAllItem.Count + 1)
            return false;
        UITipUtil.ShowEx(Language.STORAGE_LIMITED);
        return true;
    }

    /// <summary>What cards add to the tonnage that the dock can hold.</summary>
    public int GetDockCostAdd(int cost) => PortWorth.Now.GetOfLoadCards(cost);

    /// <summary>What a building yields in an hour, month cards included.</summary>
    public int GetResAdd(int resValue, int buffType)
    {
        var hourly = resValue * MinutesInHour;
        return hourly + PortWorth.Now.GetOfMonthCards(hourly, buffType);
    }

    public string GetTimeStr(int seconds) => GetSkinUseTimeStr(seconds);

    /// <summary>A duration in its largest unit; 0 stands for ever.</summary>
    public string GetSkinUseTimeStr(int time)
    {
        var (days, hours, minutes, seconds) = Timestamp.ToDate(time);
        return (days, hours, minutes, seconds) switch
        {
            (not 0, _, _, _) => Fill(Language.SHIP_SKIN_BUFF_DAY, days),
            (_, not 0, _, _) => Fill(Language.SHIP_SKIN_BUFF_HOUR, hours),
            (_, _, not 0, _) => Fill(Language.MINUTE, minutes),
            (_, _, _, not 0) => Fill(Language.SECOND, seconds),
            _ => Localization.Instance.GetString(Language.SHIP_SKIN_TIME_FOREVER),
        };

        static string Fill(int id, int amount) => Localization.Instance.GetStringFormat(id, amount);
    }

    /// <summary>The icon of a kind of ship.</summary>
    public string GetShipKind(int type) =>
        ShipType.SpriteOf(type) is { } kind ? $"CarbonEnemyIcon{kind}" : "";

    /// <summary>Puts an effect on a button; when its clip ends, the action runs.</summary>
    public void AddFx(Button button, string fxName, Action? clickAction)
    {
        if (AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, fxName) is not { } effect)
            return;
        effect.SetParent(button.Object, keepWorld: false);
        effect.Get<AnimatorCallBack>()?.SetCallBack(clickAction);
        dictAnimator[button.Object.Name] = effect.Get<Animation>();
    }

    public void PlayAnimator(string name)
    {
        if (dictAnimator.TryGetValue(name, out var animation) && !animation.IsGone())
            animation.Play("ui_common_button01");
    }
}

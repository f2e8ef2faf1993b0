using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Util;
using Saltmere.Engine;

namespace Saltmere.Game.Activities;

/// <content>Gifts for time in the game.</content>
public sealed partial class UIActivityWindowNew
{
    private readonly Dictionary<int, UIOnlineRewardItem> onlineRewardItems = [];

    /// <summary>The seconds that are shown; -1 for none.</summary>
    private int shownTime = -1;
    private Label? nextRewardTime;

    /// <summary>Where the gifts stand.</summary>
    public SceneObject? onlineRewardContent;

    /// <summary>The model of a gift.</summary>
    public SceneObject? onlineRewardItem;

    /// <summary>The gift that opens next; 0 when all have.</summary>
    public int Index { get; private set; } = 1;

    public void SetOnlineRewardItems()
    {
        nextRewardTime = Object
            .Find($"{Panels}/panel_onlineReward/img_titleBg/text_onlineTime")!
            .Get<Label>();
        foreach (var (id, row) in ConfigManager.GetInstance().OnlineReward().GetConfig())
        {
            var item = onlineRewardItem!.Clone(onlineRewardContent).Get<UIOnlineRewardItem>()!;
            item.SetRewardItem(row, id);
            onlineRewardItems[id] = item;
        }
        onlineRewardItem!.SetActive(false);
        SetButtonIndex();
    }

    /// <summary>The server has told which gifts were taken; from midnight on there is none.</summary>
    public void SetButtonIndex(object? jo = null)
    {
        var taken = UIActivityCenter.Instance.reward_list.Elements();
        foreach (var (id, item) in onlineRewardItems)
            item.SetButton(taken.ElementAtOrDefault(id - 1)?.ToString() == "1");
        shownTime = -1;
    }

    protected override void OnFrame()
    {
        var online = UIActivityCenter.Instance.GetOnlineTime();
        if (online == shownTime || nextRewardTime == null)
            return;
        shownTime = online;
        foreach (var item in onlineRewardItems.Values)
            item.SetButtonInteractable(item._timeNode <= online);
        var next = onlineRewardItems
            .Values.Where(item => item._timeNode > online)
            .MinBy(item => item._timeNode);
        Index = next?.Index ?? 0;
        var left = TimeSpan.FromSeconds(next == null ? 0 : next._timeNode - online);
        nextRewardTime.SetValue($"{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}");
    }
}

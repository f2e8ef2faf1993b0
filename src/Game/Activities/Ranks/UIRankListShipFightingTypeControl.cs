using Saltmere.Engine;
using Saltmere.Game.Ships;
using Saltmere.Game.UI;

namespace Saltmere.Game.Activities;

/// <summary>A button that unfolds the kinds of ships, for scripts; each kind's button carries its number as a tag.</summary>
public sealed class UIRankListShipFightingTypeControl : UnfoldingPanel
{
    public Button[] listBtnType = [];

    /// <summary>The picture of each kind.</summary>
    public Sprite[] listShipTypeIcon = [];

    [Derived]
    public Action<int>? OnShipTypeChangeEvent { get; set; }

    /// <summary>A <see cref="ShipType"/>; 0 before the player has chosen.</summary>
    public int NowShipType { get; private set; }

    protected override float FullHeight => 115;

    public void OnShipTypeChangeClick(SceneObject go)
    {
        NowShipType = go.Get<UITag>()!.TagUser;
        foreach (var button in listBtnType)
            button.Object.SetActive(button.Object.Get<UITag>()!.TagUser != NowShipType);
        btnType!
            .Object.Find("Icon")!
            .Get<Image>()
            .SetSprite(listShipTypeIcon.ElementAtOrDefault(NowShipType - 1));
        OnBtnTypeClick();
        OnShipTypeChangeEvent?.Invoke(NowShipType);
    }

    public override void AnimationEnd()
    {
        base.AnimationEnd();
        ShowArrow();
    }

    private void ShowArrow()
    {
        btnType!.Object.Find("UpIcon")?.SetActive(isTypePanelShow);
        btnType.Object.Find("DownIcon")?.SetActive(!isTypePanelShow);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ShowArrow();
        foreach (var button in listBtnType)
            button.onClickAddListener(() => OnShipTypeChangeClick(button.Object));
    }
}

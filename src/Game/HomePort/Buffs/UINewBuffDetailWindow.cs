using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>One bonus in full: what it gives and how long; a month card also has a gift for each day.</summary>
public sealed class UINewBuffDetailWindow : UIAnimationWindow
{
    public Label? buffName;
    public Label? timeLeft;
    public Slider? slider;
    public Image? image;

    /// <summary>A line of what the bonus gives, and where the lines go.</summary>
    public SceneObject? desGo;
    public SceneObject? desRoot;

    public Button? button_receive;

    /// <summary>Today's gift is taken.</summary>
    public SceneObject? image_receiced;

    /// <summary>What a month card gives each day.</summary>
    public SceneObject? image_diamond;

    public static UINewBuffDetailWindow? Open(int buffType, Sprite? icon)
    {
        if (FunctionBuff.Of(buffType) is not { } buff)
            return null;
        var window = UIManager
            .Instance.PushWindow(AssetFamilyName.UIMAIN, "UINewBuffDetail", false)
            ?.Get<UINewBuffDetailWindow>();
        var cards = DataPool.Instance.roleShopDataMgr;
        if (buffType == FunctionBuff.BuffType.MonthCard)
            window?.Init(DataPool.Instance.roleDataMgr.GetInUseMonthCardItemData()!, icon);
        else if (buffType == FunctionBuff.BuffType.WeightControl)
            window?.Init(buff.EndTime, icon);
        else if (cards.GetNowUseCradItemData(CardType.Protect) is { } card)
            window?.Init(card, icon);
        else
            window?.Init(buff, icon);
        return window;
    }

    public void Init(FunctionBuff buff, Sprite? icon)
    {
        SetBullSprite(icon);
        SetBullName(buff.Name);
        AddBuffDes(buff.Words);
        ShowElapsed();
        UITimeCountDownCommon.Count(timeLeft!, buff.EndTime, eachSecond: ShowElapsed);

        void ShowElapsed() => slider!.Value = buff.Elapsed;
    }

    /// <summary>A month card, with today's gift.</summary>
    public void Init(RoleMonthCardItemData card, Sprite? icon)
    {
        Init(FunctionBuff.Of(card), icon);
        ShowGift(card.CanReceive);
    }

    /// <summary>A card that keeps raiders away.</summary>
    public void Init(ShopCardItemData card, Sprite? icon) => Init(FunctionBuff.Of(card), icon);

    /// <summary>Heavier fleets.</summary>
    public void Init(int endTime, Sprite? icon)
    {
        if (FunctionBuff.Of(FunctionBuff.BuffType.WeightControl) is { } buff)
            Init(buff with { EndTime = endTime }, icon);
    }

    public void SetBullName(string name) => buffName!.Text = name;

    public void SetBullSprite(Sprite? sprite) => image!.SetSprite(sprite);

    public void AddBuffDes(string des)
    {
        var line = desGo!.Clone(desRoot);
        line.SetActive(true);
        line.Get<Label>()!.Text = des;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        button_receive.onClickAddListener(() =>
            new UserRequest
            {
                Owner = this,
                OnSuccess = _ => ShowGift(false),
            }.GetMonthCardDailyReward()
        );
    }

    private void ShowGift(bool canReceive)
    {
        image_diamond!.SetActive(true);
        button_receive!.Object.SetActive(canReceive);
        image_receiced!.SetActive(!canReceive);
    }
}

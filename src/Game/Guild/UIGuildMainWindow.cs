using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The way from the guild's port to everything that a guild has.</summary>
public sealed class UIGuildMainWindow : UIWindow
{
    public Image? GuildIcon;
    public Label? GuildName;
    public Label? CupValue;
    public Button? ManagementBtn;
    public Button? MemberBtn;
    public Button? DailyBtn;
    public Button? ShopBtn;
    public Button? FleetBtn;
    public Button? WorldBtn;
    public Button? MainBtn;
    public Button? ChatBtn;
    public Button? UnionTechButton;

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    public override bool IsCollide() => false;

    public void OnMainClick() =>
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_MAIN, false);

    public void OnManagementClick() => Open("UIGuildBaseInfoWindow");

    public void OnMemberClick() => UIUnionMemberWindow.Open();

    public void OnDailyClick() => Open("UIUnionLogWindow");

    public void OnShopClick() => UIShopBuyWindow.Open(BuyShopType.UnionShop, 0);

    public void OnChatClick() => Open("UIChatWindow");

    public void OnWorldClick() => WayBack.Go(AssetFamilyName.SCENE_GUILDMAIN, WayBack.Here());

    public void OnFleetClick() => UIGuildMyFleetWindow.Open();

    public void OnUnionTechClick() => UIUnionTechCenterWindow.Open();

    public void OnGuildGroup() => RefreshInfo();

    /// <summary>Lets go of the chosen building, or else leads home.</summary>
    public override bool StepBack()
    {
        if (Object.World.FindFirst<GuildPort>()?.Panel is { Object.IsActive: true } chosen)
            chosen.Object.SetActive(false);
        else
            OnMainClick();
        return true;
    }

    public override void OnResume()
    {
        base.OnResume();
        RefreshInfo();
    }

    public void InitBtnClick()
    {
        MainBtn.onClickAddListener(OnMainClick);
        WorldBtn.onClickAddListener(OnWorldClick);
        ManagementBtn.onClickAddListener(OnManagementClick);
        MemberBtn.onClickAddListener(OnMemberClick);
        DailyBtn.onClickAddListener(OnDailyClick);
        ShopBtn.onClickAddListener(OnShopClick);
        FleetBtn.onClickAddListener(OnFleetClick);
        ChatBtn.onClickAddListener(OnChatClick);
        UnionTechButton.onClickAddListener(OnUnionTechClick);
        GuildIcon!.Object.GetOrAdd<Button>().onClickAddListener(OnNotice);
    }

    public void RefreshInfo()
    {
        GuildName!.Text = Guild.Name;
        CupValue!.SetValue(Guild.Cup);
        GuildIcon.SetSprite(UIGuildSelectIcon.Load(Guild.Icon));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        InitBtnClick();
        RefreshInfo();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildGroup, this);
    }

    private static void OnNotice()
    {
        if (string.IsNullOrWhiteSpace(Guild.Notification))
            UITipUtil.ShowEx(Language.GUILD_NO_NOTICE);
        else
            UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, "UIUnionNotice", false);
    }

    private static void Open(string window) =>
        UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, window);
}

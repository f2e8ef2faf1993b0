using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Guild;
using Saltmere.Game.Items;
using Saltmere.Game.Resources;
using Saltmere.Game.Sdk;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>The player's profile, and the ways to what he can settle for himself.</summary>
public sealed class UIPlayerSystemWindow : UIAnimationWindow
{
    /// <summary>The last of the arena's sections; players without a place have a higher number.</summary>
    private const int sessionMax = 6;

    private const string Unavailable = "910";

    public Label? orbek_id;
    public Label? lvValue;
    public Label? prizeValue;
    public Label? rankName;
    public Label? unionName;
    public Label? playerName;
    public Label? fightTitleDes;
    public Label? fightPowerValue;
    public Label? SegmentText;
    public Label? SegmentNowRankText;
    public Label? expNow;
    public Label? expNext;
    public Label? Version;
    public Image? rankIcon;
    public Image? SegmentImg;
    public Image? expImg;
    public Button? btnChangeName;
    public Button? ChangeHeadIconBtn;
    public Button? AccounterBtn;
    public Button? BtnSetting;
    public Button? FacebookBtn;
    public Button? BtnHelp;
    public Button? LanguageBtn;
    public Button? closeBtn;
    public Button? ToUnionBtn;

    private string FacebookUrl = "";
    private SceneObject? tipObj;

    private static RoleDataManager Role => DataPool.Instance.roleDataMgr;

    public override void OnEnter()
    {
        base.OnEnter();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }

    public void OnRole() => Init();

    public void ChangeNameOver(object? data) => playerName!.Text = Role.Name;

    /// <summary>The prize points explain themselves while they are held.</summary>
    public void OnDownClick()
    {
        OnUpClick();
        var prize = GoodsDataManager.Instance.GetGoodType(RewardType.PRIZE);
        prize.InitGoodsData(0, 1, 0);
        tipObj = UIMainResIntroduction.Open(
            prizeValue!.Object,
            prize.GoodsName,
            prize.GoodsEffectDes
        );
    }

    public void OnUpClick()
    {
        tipObj?.Destroy();
        tipObj = null;
    }

    /// <summary>To the guild's war, or to the guilds that one can join.</summary>
    public void OnToUnionClick()
    {
        if (Role.GuildID != 0)
            GuildEntry.Load(
                this.WhileHere(() =>
                    WayBack.Go(AssetFamilyName.SCENE_GUILDMAIN, WayBack.Here(this))
                )
            );
        else
            UIManager.Instance.PushWindow(AssetFamilyName.UIUNION, "UIGuildSearch");
    }

    public void OnFacebook()
    {
        if (FacebookUrl != "")
            App.Instance!.OpenBrowser(FacebookUrl, false);
    }

    public void Init()
    {
        var next = ConfigRoleLevelService.Instance.GetRoleExp((int)Role.Lv);
        lvValue!.Text = Localization.Instance.GetStringFormat(Language.UNION_TECH_LEVEL, Role.Lv);
        // The highest level has none after it.
        expImg!.Amount = next == 0 ? 1 : (float)Role.Exp / next;
        expNow!.Text = Role.Exp.ToCurrencyFormat();
        expNext!.Text = next.ToCurrencyFormat();
        prizeValue!.SetValue(Role.Prize);
        playerName!.Text = Role.Name;
        fightPowerValue!.Text = Role.FightPower.ToCurrencyFormat();
        var tables = ConfigManager.GetInstance();
        if (tables.CaptainRank().GetItem(Role.pvp_rank) is { } rank)
        {
            rankName!.Text = rank.Des;
            rankIcon.SetSprite(AssetFamilyName.ATLAS_BADGE, rank.Icon);
        }
        if (
            ConfigRankDataService.Instance.GetConfigRankData(
                Math.Min(Role.ArenaSection, sessionMax)
            ) is
            { } section
        )
        {
            SegmentText!.Text = section.Name;
            SegmentNowRankText!.SetValue(Role.ArenaRankings);
            SegmentImg.SetSprite(AssetFamilyName.UICOMPETITION, section.Icon);
        }
        if (tables.PlayerHeadIcon().GetItem(Role.HeadId) is { } head)
            (ChangeHeadIconBtn!.Target as Image).SetSprite(
                AssetFamilyName.ATLAS_PLAYERHEAD,
                head.Icon
            );
        ShowGuild();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        closeBtn.onClickAddListener(() => UIManager.Instance.PopWindow(), AudioType.UI_back);
        ToUnionBtn.onClickAddListener(OnToUnionClick);
        Version!.Text = LoginGame.Instance.GetClientVersion();
        orbek_id!.SetValue($"{GameClient.Instance.heroInfo.role_orbek_id}");
        fightTitleDes!.Text =
            Localization.Instance.GetString(Language.RANKING_PLAYER_CAPACITY_TITLE) + ":";
        Init();
        EventEmitter.Instance.AddEventListener(
            UIEventType.CHANGE_NAME_OVER,
            this,
            nameof(ChangeNameOver)
        );
        prizeValue!.Object.GetTriggerOnDown(_ => OnDownClick());
        prizeValue.Object.GetTriggerOnUp(_ => OnUpClick());
        Leads(btnChangeName, AssetFamilyName.UIMAIN, "UIPlayerNameChanage", false);
        Leads(LanguageBtn, AssetFamilyName.UIPLAYERSYSTEM, "UILanguageSelectWindow", false);
        Leads(BtnSetting, AssetFamilyName.UIPLAYERSYSTEM, "UIPlayerAccounterSetting", true);
        Leads(BtnHelp, AssetFamilyName.UIPLAYERSYSTEM, "UIHelpWindow", true);
        ChangeHeadIconBtn.onClickAddListener(() =>
            UIManager
                .Instance.PushWindow(AssetFamilyName.UIMAIN, "UIHeadWindow", true)
                ?.Get<UIHeadWindow>()
                ?.OnEnterWindow()
        );
        AccounterBtn.onClickAddListener(() =>
            OrbekAccountManagementGuideline.shareInstance().loadUserFromServerOrCache(loadUser)
        );
        ShowSocialMedia();
        if (Role.GuildID != 0)
            GuildEntry.Load(this.WhileHere(ShowGuild));
    }

    private static void Leads(Button? button, string family, string window, bool hidesThis) =>
        button.onClickAddListener(() => UIManager.Instance.PushWindow(family, window, hidesThis));

    /// <summary>The accounts can be managed when the account service answers.</summary>
    private static void loadUser(OrbekException exception, OrbekUserProfile profile)
    {
        if (exception.isNone())
        {
            UIManager.Instance.PushWindow(
                AssetFamilyName.UIPLAYERSYSTEM,
                "UIPlayerAccounterSystem",
                true
            );
            return;
        }
        var texts = Localization.Instance;
        if (exception.getCode() == Unavailable)
            UIMessageUtil.ShowSingleButtonBox(
                texts.GetString(Language.STORE_BUFF_CHECK_TITLE),
                texts.GetString(Language.SESSION_EXPIRES_DES),
                _ => DebugHelp.WriteLogLoginStep("CheckSessionExpires 3 ")
            );
        else
            UIMessageUtil.ShowError(
                texts.GetStringFormat(Language.LOGIN_ERROR_DES, $"{exception.getCode()}")
            );
    }

    private void ShowSocialMedia()
    {
        var language = (int)Localization.Instance.GetLanguageType();
        var place = ConfigManager
            .GetInstance()
            .SocialMediaUrl()
            .GetConfig()
            .Values.FirstOrDefault(row => row.LanguageType == language);
        if (place == null)
            return;
        FacebookUrl = place.Url;
        FacebookBtn!.Object.SetActive(true);
        FacebookBtn.onClickAddListener(OnFacebook);
        FacebookBtn.Object.GetInChildren<Label>(inactive: true)!.Text = place.Title;
    }

    private void ShowGuild()
    {
        var guild = DataPool.Instance.guildDataMgr;
        unionName!.Text =
            Role.GuildID == 0
                ? Localization.Instance.GetString(Language.NOT_YET_JOINED_GUILD)
                : $"[{guild.Code}] {guild.Name}";
    }
}

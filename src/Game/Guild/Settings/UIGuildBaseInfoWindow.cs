using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The settings of the player's guild. Each change is sent at once; one that is refused shows the guild's own again.</summary>
public sealed class UIGuildBaseInfoWindow : UIWindow
{
    private const char Mask = '*';

    public SceneObject? IconParent;
    public SceneObject? InfoParent;

    /// <summary>What only members read.</summary>
    public InputField? InSideInput;

    /// <summary>What everybody reads.</summary>
    public InputField? OutSideInput;

    /// <summary>Says that the player's title only lets him read.</summary>
    public SceneObject? ReadOnly;

    private UIGuildInfo? form;
    private UIGuildSelectIcon? selector;

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void OnNameAction(string name) => Change().SetName(name);

    public void OnCodeAction(string code) => Change().SetCode(code);

    public void OnLanguageAction(int index) =>
        Change().SetLanguage(Tables.UnionLanguage().GetItemByIndex(index)?.Id ?? 0);

    public void OnReviewAction(int index) => Change().SetIsCheck(index);

    public void OnCupAction(int index) =>
        Change().SetCupLimit(Tables.UnionCupLimit().GetItemByIndex(index)?.Id ?? 0);

    public void OnSelectIcon(int id) => Change().SetGuildBadge(id);

    public void OnOutSide(string text)
    {
        if (text != Guild.Slogan && text != Masked(Guild.Slogan))
            Change().SetGuildSlogan(text);
        OutSideInput!.SetQuietly(Masked(text));
    }

    public void OnInSide(string text)
    {
        if (text != Guild.Notification && text != Masked(Guild.Notification))
            Change().SetGuildNotification(text);
        InSideInput!.SetQuietly(Masked(text));
    }

    public void OnGuildGroup() => ShowGuild();

    /// <summary>He may have got another title.</summary>
    public void OnGuild() => ShowGuild();

    protected override void OnStarted()
    {
        base.OnStarted();
        InSideInput!.Ended.Add(OnInSide);
        OutSideInput!.Ended.Add(OnOutSide);
        selector = GuildForm.Add<UIGuildSelectIcon>("UIGuildIcon", IconParent!);
        selector?.SetAction(OnSelectIcon);
        form = GuildForm.Add<UIGuildInfo>("UIGuildInfo", InfoParent!);
        form?.SetAction(OnNameAction, OnCodeAction, OnLanguageAction, OnReviewAction, OnCupAction);
        ShowGuild();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildGroup, this);
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuild, this);
    }

    private static string Masked(string text) => BlockWordManager.Instance.GetChatBlock(text, Mask);

    private static IEnumerable<Selectable> Controls(SceneObject part) =>
        part.GetAllInChildren<Selectable>();

    private GuildRequest Change() => new() { OnError = _ => ShowOwn(), OnFail = ShowOwn };

    private void ShowOwn()
    {
        if (!Object.IsGone())
            ShowGuild();
    }

    private void ShowGuild()
    {
        InSideInput!.SetQuietly(Masked(Guild.Notification));
        OutSideInput!.SetQuietly(Masked(Guild.Slogan));
        selector?.SetIcon(Guild.Icon);
        var rows = ConfigGuildService.Instance;
        form?.SetInfo(
            Guild.Name,
            Guild.Code,
            rows.GetLanguageIndex(Guild.Language),
            Guild.IsCheck ? 1 : 0,
            rows.GetCupLimitIndex(Guild.CupLimit)
        );
        var (maySet, mayWrite) = (
            Guild.HasPriviledge(GuildPriviledgeType.EDIT_BASIC_INFO),
            Guild.HasPriviledge(GuildPriviledgeType.EDIT_BULLETIN)
        );
        foreach (var control in Controls(IconParent!).Concat(Controls(InfoParent!)))
            control.IsInteractable = maySet;
        InSideInput.IsInteractable = OutSideInput.IsInteractable = mayWrite;
        ReadOnly!.SetActive(!maySet && !mayWrite);
    }
}

/*
 * Lets the player change the guild's name, code, language, terms, icon and two texts. OnStarted
 * builds the icon selector and the form, ties their actions to methods that each send one
 * GuildRequest, and then fills everything through ShowGuild. ShowGuild reads the guild data in
 * DataPool and runs again through OnGuildGroup. The two texts are shown masked, so their handlers
 * must tell an edit from the masked text coming back.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Net.Protocol;
using Saltmere.Engine;
using Saltmere.Game.Social;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The settings of the player's guild. Each change is sent at once, and shown whatever the answer.</summary>
public sealed class UIGuildBaseInfoWindow : UIWindow
{
    private const char Mask = '*';

    public SceneObject? IconParent;
    public SceneObject? InfoParent;

    /// <summary>What only members read.</summary>
    public InputField? InSideInput;

    /// <summary>What everybody reads.</summary>
    public InputField? OutSideInput;

    private UIGuildInfo? form;
    private UIGuildSelectIcon? selector;

    private static GuildDataManager Guild => DataPool.Instance.guildDataMgr;

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void OnNameAction(string name) => new GuildRequest().SetName(name);

    public void OnCodeAction(string code) => new GuildRequest().SetCode(code);

    /// <summary>
    /// The form works with places in a list, the request with row ids. The place becomes an id
    /// here, or 0 when there is no such row, and ShowGuild goes the other way with
    /// GetLanguageIndex.
    /// </summary>
    public void OnLanguageAction(int index) =>
        new GuildRequest().SetLanguage(Tables.UnionLanguage().GetItemByIndex(index)?.Id ?? 0);

    /// <summary>
    /// The index needs no table: ShowGuild sets 1 for a guild that checks applicants and 0 for one
    /// that doesn't.
    /// </summary>
    public void OnReviewAction(int index) => new GuildRequest().SetIsCheck(index);

    public void OnCupAction(int index) =>
        new GuildRequest().SetCupLimit(Tables.UnionCupLimit().GetItemByIndex(index)?.Id ?? 0);

    public void OnSelectIcon(int id) => new GuildRequest().SetGuildBadge(id);

    public void OnOutSide(string text)
    {
        // The field holds the masked slogan, so leaving it untouched gives that text back. If "go
        // abc" is shown as "go ***", sending "go ***" would overwrite the real slogan; hence both
        // forms are compared.
        if (text != Guild.Slogan && text != Masked(Guild.Slogan))
            new GuildRequest().SetGuildSlogan(text);
        OutSideInput!.SetQuietly(Masked(text));
    }

    public void OnInSide(string text)
    {
        if (text != Guild.Notification && text != Masked(Guild.Notification))
            new GuildRequest().SetGuildNotification(text);
        InSideInput!.SetQuietly(Masked(text));
    }

    public void OnGuildGroup() => ShowGuild();

    protected override void OnStarted()
    {
        base.OnStarted();
        InSideInput!.Ended.Add(OnInSide);
        OutSideInput!.Ended.Add(OnOutSide);
        // Selector and form have to be there before ShowGuild, which silently passes over one that
        // is missing.
        selector = GuildForm.Add<UIGuildSelectIcon>("UIGuildIcon", IconParent!);
        selector?.SetAction(OnSelectIcon);
        form = GuildForm.Add<UIGuildInfo>("UIGuildInfo", InfoParent!);
        form?.SetAction(OnNameAction, OnCodeAction, OnLanguageAction, OnReviewAction, OnCupAction);
        ShowGuild();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnGuildGroup, this);
    }

    private static string Masked(string text) => BlockWordManager.Instance.GetChatBlock(text, Mask);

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
    }
}

/*
 * Collects the settings of a new guild and sends the request that creates it. On start the window
 * loads the form and the badge picker as parts and gives them its handlers, so that their changes
 * land in the properties here. The create button checks that name and code are there and passes
 * the properties on; the request's callback then has the guild entry loaded and hands it Welcome,
 * which shows a message and finishes the window.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Founds a guild.</summary>
public sealed class UIGuildCreateWindow : UIWindow
{
    public SceneObject? IconParent;
    public SceneObject? InfoParent;
    public Button? CreateBtn;
    public Label? CostText;

    public string EditName { get; private set; } = "";

    public string EditCode { get; private set; } = "";

    public int LanguageID { get; private set; }

    public int ReviewID { get; private set; }

    public int CupLimitID { get; private set; }

    public int IconID { get; private set; }

    private static ConfigManager Tables => ConfigManager.GetInstance();

    public void OnNameAction(string name) => EditName = name;

    public void OnCodeAction(string code) => EditCode = code;

    /// <summary>
    /// The form reports a place in the list, while the request takes the row's Id; a place without
    /// a row gives 0.
    /// </summary>
    public void OnLanguageAction(int index) =>
        LanguageID = Tables.UnionLanguage().GetItemByIndex(index)?.Id ?? 0;

    public void OnReviewAction(int index) => ReviewID = index;

    public void OnCupAction(int index) =>
        CupLimitID = Tables.UnionCupLimit().GetItemByIndex(index)?.Id ?? 0;

    public void OnSelectIcon(int id) => IconID = id;

    public bool IsCanCreate()
    {
        if (EditName != "" && EditCode != "")
            return true;
        UITipUtil.ShowEx(EditName == "" ? Language.GUILD_NAME_EMPTY : Language.GUILD_CODE_EMPTY);
        return false;
    }

    public void OnCreate()
    {
        if (IsCanCreate())
            new GuildRequest { Always = _ => GuildEntry.Load(Welcome) }.Create(
                EditName,
                IconID,
                EditCode,
                CupLimitID,
                ReviewID,
                LanguageID
            );
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        // The form below begins at place 0 of its lists. Looking up the ids here makes them fit
        // what is shown even if the player leaves the lists alone.
        OnCupAction(0);
        OnLanguageAction(0);
        var form = GuildForm.Add<UIGuildInfo>("UIGuildInfo", InfoParent!);
        form?.SetInfo("", "", 0, 0, 0);
        form?.SetAction(OnNameAction, OnCodeAction, OnLanguageAction, OnReviewAction, OnCupAction);
        var badges = ConfigGuildService.Instance.GetIconList();
        // Needs a list that is not empty. The picker gets the same id below, so the badge shown is
        // the one sent.
        IconID = badges[Dice.Shared.Next(badges.Count)];
        var selector = GuildForm.Add<UIGuildSelectIcon>("UIGuildIcon", IconParent!);
        selector?.SetIcon(IconID);
        selector?.SetAction(OnSelectIcon);
        CreateBtn.onClickAddListener(OnCreate);
        CostText!.Text = Const.UNION_CREATE_NEED_DIAMOND.ToCurrencyFormat();
    }

    private void Welcome() =>
        UITipUtil.ShowWithTime(
            Localization.Instance.GetStringFormat(Language.UNION_MESSAGE_CREATE_COMPLEtE, EditName),
            () => GuildEntry.Finish(this)
        );
}

/// <summary>The parts that both windows for a guild's settings show.</summary>
internal static class GuildForm
{
    /// <summary>
    /// Gives null if the template is not loaded or lacks the part, which is why callers use ?. on
    /// the result.
    /// </summary>
    public static TPart? Add<TPart>(string template, SceneObject parent)
        where TPart : Component
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIUNION, template);
        made?.SetParent(parent, keepWorld: false);
        return made?.Get<TPart>();
    }
}

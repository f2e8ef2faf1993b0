/*
 * Asks the player to confirm leaving his guild and then sends the request. ShowContent chooses the
 * wording by the number of members, and OnSureClick leaves the guild locally only after the server
 * has agreed.
 */
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>Asks before the player leaves his guild.</summary>
public sealed class UIUnionMemberQuitWindow : UIWindow
{
    public Button? btn_quit;
    public Button? btn_sure;
    public Button? btn_cancel;
    public Label? Text_title;
    public Label? Text_content;
    public Label? Text_redtip;

    /// <param name="content">The guild's name.</param>
    public void ShowContent(string content, int memberCount)
    {
        var texts = Localization.Instance;
        Text_redtip!.Enabled = true;
        Text_title!.Text = texts.GetString(
            memberCount == 1 ? Language.UNION_QUIT_DISMISS : Language.UNIOIN_QUIT
        );
        Text_content!.Text =
            memberCount == 1
                ? texts.GetString(Language.UNION_QUIT_LASTONE_TIP)
                : texts.GetStringFormat(Language.UNION_QUIT_SURE, content);
    }

    public void Close() => UIManager.Instance.PopWindow();

    public void OnSureClick() =>
        new GuildRequest
        {
            OnSuccess = _ =>
            {
                // Clears the guild from the player's data before the scene changes, so the main
                // scene already finds him without one.
                DataPool.Instance.roleDataMgr.LeaveGuild();
                WayBack.Go(AssetFamilyName.SCENE_MAIN, null);
            },
        }.Quit();

    protected override void OnCreated()
    {
        base.OnCreated();
        btn_quit.onClickAddListener(Close, AudioType.UI_back);
        btn_cancel.onClickAddListener(Close, AudioType.UI_back);
        btn_sure.onClickAddListener(OnSureClick);
    }
}

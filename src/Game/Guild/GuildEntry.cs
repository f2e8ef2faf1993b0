using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The one way into the guild, whose first visitor needs to know it and its buildings, and the way out.</summary>
public static class GuildEntry
{
    /// <summary>Asks for both, and goes on once they are there.</summary>
    public static void Load(Action known) =>
        new GuildRequest
        {
            OnSuccess = info =>
            {
                DataPool.Instance.guildDataMgr.InitBaseInfo(
                    JsonUtil.GetJsonObject(info.JsonObject, "union")
                );
                new GuildRequest
                {
                    OnSuccess = list =>
                    {
                        DataPool.Instance.guildDataMgr.UpdateBuild(list.JsonObject);
                        known();
                    },
                }.GetBuildListInfo();
            },
        }.Info();

    /// <summary>
    /// The player isn't in his guild any more, and others have decided it. He hears of it wherever he is; what only members see is
    /// closed.
    /// </summary>
    public static void SendAway()
    {
        var windows = UIManager.Instance;
        if (IsOnlyForMembers(World.Current.Scenes.Active.Name))
        {
            LeadHome();
            return;
        }
        if (windows.HasWindowOf(AssetFamilyName.UIUNION))
            windows.PopToTopWindow();
        UITipUtil.ShowEx(Language.GUILD_SENT_AWAY);
    }

    /// <summary>Whoever comes back to the guild's places, and is no member any more, goes on to his port.</summary>
    public static void Check()
    {
        if (Island.MapLoader.IsOnline && DataPool.Instance.roleDataMgr.GuildID == 0)
            LeadHome();
    }

    private static bool IsOnlyForMembers(string scene) =>
        SceneManagerEx.Instance.GetAssetFamilyBySceneName(scene)
            is AssetFamilyName.SCENE_SOCIATY
                or AssetFamilyName.SCENE_GUILDMAIN;

    private static void LeadHome() =>
        UIMessageUtil.ShowSingleButtonBox(
            Localization.Instance.GetString(Language.GUILD_MAIL_LEFT_TITLE),
            Localization.Instance.GetString(Language.GUILD_SENT_AWAY),
            _ => WayBack.Go(AssetFamilyName.SCENE_MAIN, null)
        );

    /// <summary>Leaves a new member in his port, with all windows closed.</summary>
    /// <param name="window">Where he has become one; who has closed it meanwhile goes his own way.</param>
    public static void Finish(UIWindow window)
    {
        if (!window.Object.IsDoomed)
            UIManager.Instance.PopToTopWindow();
    }
}

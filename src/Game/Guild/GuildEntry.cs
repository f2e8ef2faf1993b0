using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.HomePort;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The one way into the guild: whoever shows it first needs to know it and its buildings.</summary>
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

    /// <summary>Leads a new member into his guild's port, after a few words with its name.</summary>
    /// <param name="window">Where he has become one; who has closed it meanwhile goes his own way.</param>
    public static void Welcome(int text, UIWindow window) =>
        Load(() =>
            UITipUtil.ShowWithTime(
                Localization.Instance.GetStringFormat(text, DataPool.Instance.guildDataMgr.Name),
                () =>
                {
                    if (window.IsGone())
                        return;
                    UIManager.Instance.PopToTopWindow();
                    UIMainWindow.EnterGuild();
                }
            )
        );
}

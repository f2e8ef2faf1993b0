/*
 * Puts the player into a guild and opens the guild's port. Begin lays down the data first and
 * loads the scene last; with "full" it also sends one update per building type, with the type as
 * the key, which sets that building to level 5.
 */
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Resources;

namespace Saltmere.Game.DevTools.Gallery;

internal sealed class GuildGallery : GameGallery
{
    public override string Summary =>
        "A guild's port with some buildings, one under work, and plots for the rest; guild/full has them all.";

    protected override void Begin(World world)
    {
        WindowSamples.GivePlayer();
        WindowSamples.JoinGuild();
        if (Choice == "full")
            foreach (var type in ConfigGuildService.Instance.GetGuildBuildTypeList())
                DataPool.Instance.guildDataMgr.UpdateBuild(
                    new JsonData
                    {
                        ["build_list"] = new JsonData { [$"{type}"] = new JsonData { ["lv"] = 5 } },
                    }
                );
        SceneManagerEx.Instance.LoadScene(AssetFamilyName.SCENE_SOCIATY, false);
    }
}

/*
 * Fills its labels and the scene's BuildLoader from the island type and level that SceneState
 * holds, so both must be set before the window starts. The type finds the island's row, and the
 * row's group with the level finds the works, whose islands and buildings are turned into the item
 * data that the loader takes.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>Over the works of a resource island: which one it is, and the way back to the map.</summary>
public sealed class UIResIslandPreviewWindow : UIWindow
{
    public Label? m_IslandInfo;
    public Label? m_Yield;
    public Image? m_YieldIcon;
    public Button? m_CloseBtn;

    public override bool IsCollide() => false;

    public override bool StepBack()
    {
        OnCloseButtonClicked();
        return true;
    }

    /// <summary>Back to the map, which shows the island's window again.</summary>
    public void OnCloseButtonClicked() => WayBack.Back(AssetFamilyName.SCENE_RESISLAND);

    protected override void OnStarted()
    {
        base.OnStarted();
        m_CloseBtn.onClickAddListener(OnCloseButtonClicked);
        var (tables, state) = (ConfigManager.GetInstance(), SceneState.Instance);
        // Without a row there is nothing to show, but the close button already has its listener,
        // so the player can still leave.
        if (tables.ResIsland().GetItem(state.RES_IslandType) is not { } row)
            return;
        m_IslandInfo!.Text = $"{row.Name}  {LevelText.Short(state.RES_IslandLv)}";
        // The yield comes straight from the table row: a Production of 5 is shown as 300.
        m_Yield!.Text = Localization.Instance.GetStringFormat(
            Language.ISLANDMAP_UI_RES_PRODUCE_TIME,
            (row.Production * 60).ToCurrencyFormat()
        );
        if (ResourceIslandInfo.GetIcon(row.ResType) is { } icon)
            m_YieldIcon.SetSprite(AssetFamilyName.ATLAS_BUYRES, icon);
        // Without works for this group and level, or without a BuildLoader in the world, the texts
        // stand alone.
        if (
            ConfigResGroupService.Instance.GetResGroup(row.ResGroup, state.RES_IslandLv) is
            { } works
        )
            Object.World.FindFirst<BuildLoader>()?.Init(Islands(works), Buildings(works));
    }

    private static List<IslandItemData> Islands(ConfigItemResGroup works) =>
        [
            .. works
                .Islands.Elements()
                .Select(json =>
                {
                    var island = new IslandItemData();
                    island.Init(json);
                    return island;
                }),
        ];

    /// <summary>
    /// A group without a building list gives an empty list, so the loader still gets the islands.
    /// </summary>
    private static List<BuildItemData> Buildings(ConfigItemResGroup works) =>
        [
            .. (
                ConfigManager
                    .GetInstance()
                    .ResBuild()
                    .GetListItem(works.ResIslandId)
                    ?.Values.ToArray()
                ?? []
            ).Select(row =>
            {
                var building = new BuildItemData();
                // BuildItemData is filled from json, so the table row is repacked under the keys
                // used here. All these buildings share build_id 0, so the id can't tell them
                // apart.
                building.Init(
                    new JsonData
                    {
                        ["build_id"] = 0,
                        ["type"] = row.BuildType,
                        ["position"] = row.BuildPos,
                        ["lv"] = row.BuildLv,
                        ["rotation"] = row.BuildRotation,
                        ["gun_id_list"] = row.GunId,
                    }
                );
                return building;
            }),
        ];
}

using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Engine;
using Saltmere.Game.Effects;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Island;

/// <summary>
/// The red, green and grey tile under a building. A radar's green tile comes with its reach, in which the gun platforms
/// shine.
/// </summary>
public sealed class BuildGrid : Component
{
    /// <summary>Of the radar's effect at its own size.</summary>
    private const float EffectReach = 600;

    /// <summary>The coloured tiles show a little around the building.</summary>
    private const float Rim = 1.05f;

    private const float AboveGround = 2;

    private int cellWidth = 20;
    private int cellHeight = 20;
    private SceneObject? grayGrid;
    private SceneObject? greenGrid;
    private SceneObject? redGrid;

    /// <summary>Fits the tiles to a footprint as it is before it turns.</summary>
    public void SetSize(int width, int height)
    {
        (cellWidth, cellHeight) = (width, height);
        var size = new Vector2(cellWidth, cellHeight) * BuildPositionUtil.WidthOneCell;
        redGrid?.Get<GridTile>()?.Resize(size * Rim);
        greenGrid?.Get<GridTile>()?.Resize(size * Rim);
        grayGrid?.Get<GridTile>()?.Resize(size);
    }

    public void SetActiveRedGrid(bool active) => redGrid?.SetActive(active);

    public void SetActiveGrayGrid(bool active) => grayGrid?.SetActive(active);

    public void SetActiveGreenGrid(bool active)
    {
        greenGrid?.SetActive(active);
        if (
            Object.Find("Build/Fx_Map_radar_01") is not { } reach
            || Object.Get<BuildGain>() is not { } radar
        )
            return;
        reach.SetActive(active);
        if (active)
            RadarBuildingHightLightSet(reach, radar);
        else
            RadarBuildingNormalLightSet();
    }

    protected override void OnCreated()
    {
        redGrid = Make("RedGridTile");
        greenGrid = Make("GreenGridTile");
        grayGrid = Make("GrayGridTile");
    }

    private void RadarBuildingHightLightSet(SceneObject effect, BuildGain radar)
    {
        if (radar.BuildId == 0)
            return;
        var level = DataPool.Instance.buildDataMgr.GetBuildLvById(radar.BuildId);
        var row = ConfigBuildService.Instance.GetBuildLevel(radar.BuildType, level);
        var range = row?.Radar ?? 0;
        effect.LocalScale = new Vector3(range / EffectReach, 1, range / EffectReach);
        foreach (var platform in Platforms())
        {
            var way = platform.Object.Position - Object.Position;
            Shine(platform, new Vector2(way.X, way.Z).Length() <= range);
        }
    }

    private void RadarBuildingNormalLightSet()
    {
        foreach (var platform in Platforms())
            Shine(platform, false);
    }

    private IEnumerable<BuildGain> Platforms() =>
        Object
            .Parent!.GetAllInChildren<BuildGain>()
            .Where(build => BUILD_TYPE.IsGunPlatform(build.BuildType));

    private static void Shine(BuildGain platform, bool isOn)
    {
        var model = platform.Object.Find("Build");
        if (!isOn)
            model?.Get<SelectionEffect>()?.Enabled = false;
        else if (model?.GetOrAdd<SelectionEffect>() is { } effect)
        {
            effect.Enabled = true;
            effect.SetStatus(SelectionEffect.Status.InRadarRange);
        }
    }

    private SceneObject? Make(string name)
    {
        var tile = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.BUILDING, name);
        tile?.SetParent(Object, keepWorld: false);
        tile?.LocalPosition = new Vector3(0, AboveGround, 0);
        tile?.SetActive(false);
        return tile;
    }
}

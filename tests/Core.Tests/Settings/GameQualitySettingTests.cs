/*
 * Checks that InitMainSceneWaterShader limits the sea's shader to level 100 on a weak device and
 * 500 otherwise.
 */
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Tests.Settings;

public class GameQualitySettingTests
{
    [Theory]
    [InlineData(false, 500)]
    [InlineData(true, 100)]
    public void The_sea_takes_the_detail_that_the_device_can_show(bool isLow, int expected)
    {
        using var world = new World(new ManualTime());
        // The sea hangs below an object named "Build_ocean", as part of the scene being set up.
        var ocean = new SceneObject("Build_ocean");
        var sea = new SceneObject("water", ocean).Add<Sea>();
        var quality = GameQualitySetting.Instance;
        quality.isLowMatch = isLow;
        try
        {
            quality.InitMainSceneWaterShader();
            Assert.Equal(expected, sea.SharedMaterials[0].Shader.MaximumLevel);
        }
        finally
        {
            // The singleton, and possibly the shader, outlive this world, so both are reset even
            // when the assertion fails.
            quality.isLowMatch = false;
            sea.SharedMaterials[0].Shader.MaximumLevel = 0;
        }
    }
}

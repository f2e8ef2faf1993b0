using Saltmere.Core.Logging;
using Saltmere.Engine;

namespace Saltmere.Core.Settings;

/// <summary>Lowers the detail of the sea's shader on weak devices; scripts decide which are.</summary>
public sealed class GameQualitySetting
{
    private const string Sea = "Build_ocean/water";
    private const int LowLevel = 100;
    private const int FullLevel = 500;

    private static readonly GameQualitySetting s_GameQualitySetting = new();

    private GameQualitySetting() { }

    public static GameQualitySetting Instance
    {
        get
        {
            s_GameQualitySetting.ChekcDeviceConfiguration();
            return s_GameQualitySetting;
        }
        set { }
    }

    public bool isLowMatch { get; set; }

    /// <summary>One of the hooks for scripts, like the empty ones below.</summary>
    public void ChekcDeviceConfiguration() { }

    public void SetCameraPostProcessingEnable(SceneObject targetTransform, bool ProcessEnable) { }

    public void SetUIFXEnable() { }

    public void InitMainSceneConfig() { }

    public void SetSceneConfiguration(SceneObject pObject) =>
        SetShaderMaximumLOD(pObject, isLowMatch ? LowLevel : FullLevel);

    public void SetShaderMaximumLOD(SceneObject targetTransform, int maximumLOD) =>
        SetMaximumLOD(targetTransform.Get<MeshRenderer>(), maximumLOD);

    /// <summary>Sets the level of the shader, and so of everything drawn with it.</summary>
    public void SetMaximumLOD(MeshRenderer? mesh, int maximumLOD)
    {
        if (mesh.IsGone())
            DebugHelp.LogApp("GameQualitySetting SetMaximumLOD error");
        else
            mesh.SharedMaterials.FirstOrDefault()?.Shader?.MaximumLevel = maximumLOD;
    }

    public void InitMainSceneWaterShader()
    {
        if (World.Current.Find(Sea) is { } water)
            SetSceneConfiguration(water);
        else
            DebugHelp.LogError("InitMainSceneWaterShader [Build_ocean/water] Objet is Null");
    }
}

public static class QualityFunction
{
    public const int Normal = 0;
    public const int Shop = 1;
}

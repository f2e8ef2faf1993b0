using Saltmere.Engine;

namespace Saltmere.Game.Effects;

/// <summary>Snow around the camera; its materials let the flakes fall and flutter.</summary>
public sealed class SnowBoxStreaming : BoxStreaming
{
    public List<SceneObject> SnowBoxs = [];
    public Material? snowFrontMat;
    public Material? snowAfterMat;
    public float dropAlpha = 0.5f;
    public float flutterSpeed = 20;
    public float dropSpeed = 4;
    public float flutterAmplitude = 4.75f;
    public float dropDist = 35;
    public float snowDropAngle = 0.76f;
    public float timeOffset = 2.39f;

    public SnowBoxStreaming() => (boundingDistX, boundingDistZ) = (1000, 1000);

    protected override void OnStarted()
    {
        snowFrontMat ??= new Material("Snow", "snow") { Queue = 3000 };
        snowAfterMat ??= new Material(snowFrontMat);
        for (var i = 0; i < SnowBoxs.Count; i++)
            Prepare([SnowBoxs[i]], i % 2 == 0 ? snowFrontMat : snowAfterMat);
        if (Object.Get<SnowDropsCreator>() is { } creator)
            foreach (var box in SnowBoxs)
                box.Get<MeshRenderer>()?.Mesh ??= creator.CreateMesh();
    }

    protected override void OnFrame()
    {
        if (snowFrontMat != null && snowAfterMat != null)
        {
            Fill(snowFrontMat);
            Fill(snowAfterMat);
            snowAfterMat.Properties.SetFloat("_timeOffset", timeOffset);
        }
        Recenter(SnowBoxs);
    }

    private void Fill(Material material)
    {
        var properties = material.Properties;
        properties.SetFloat("_Alpha", dropAlpha);
        properties.SetFloat("_FlutterSpeed", flutterSpeed);
        properties.SetFloat("_DropSpeed", dropSpeed);
        properties.SetFloat("_FlutterAmplitude", flutterAmplitude);
        properties.SetFloat("_DropDist", dropDist);
        properties.SetFloat("_rotation", snowDropAngle);
    }
}

using Saltmere.Core.Data;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>Makes a place for each wild island of the tables; its model comes with the view.</summary>
public sealed class ResIslandDecorativeLoader : Component
{
    protected override void OnStarted()
    {
        foreach (var row in ConfigManager.GetInstance().DEIslandConfigDdata().GetConfig().Values)
            new SceneObject(row.Name, Object).Add<ResIslandAndEffectLoad>();
    }
}

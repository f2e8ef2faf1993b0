using Saltmere.Core.Json;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>A raid's result for scripts, beside the window that shows all results.</summary>
public sealed class UIPvpCompleteWindow : Component
{
    /// <param name="star">None is a defeat.</param>
    public void ShowInfo(
        int fightResult,
        JsonData? result,
        int star,
        string myName,
        string enemyName
    )
    {
        var role = DataPool.Instance.roleDataMgr;
        var level = DataPool.Instance.pvpIslandDataMgr.GetEnemyLv(
            PlayerMainSceneParams.Instance.IslandId
        );
        if (star > 0)
        {
            Object
                .Get<UICompleteWindow>()!
                .ShowPvpStarInfo(result, star, myName, (int)role.Lv, enemyName, level);
            return;
        }
        UIManager.Instance.PopWindow();
        UICompleteWindow
            .Show("UICompleteWindowFail")
            ?.ShowCarbonInfo(fightResult, result, myName, (int)role.Lv, enemyName, level);
    }
}

using System.Numerics;
using Saltmere.Core.App;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Stages;

/// <summary>Makes the marks that show what to attack, what to protect and where ships are heading.</summary>
public sealed class FightTargetFactory : Singleton<FightTargetFactory>
{
    private SceneObject? TargetParent;

    private FightTargetFactory() { }

    public void OnInit() => TargetParent = World.Current.Find("Overhead/TargetParent");

    /// <summary>The mark under a ship that plays a part in a mission; none for most.</summary>
    public SceneObject? GetTarget(int type) =>
        type switch
        {
            FightTargetType.DestoryShip => LoadForHull("Fx_EnemyGoal_middle"),
            FightTargetType.ProtectShip => LoadForHull("Fx_SelfGoalSign_middle"),
            FightTargetType.LeavingShip => Load("Fx_SelfGoalsign_ship"),
            FightTargetType.EscapeShip => Load("Fx_EnemyGoal_ship"),
            _ => null,
        };

    /// <summary>What floats over a ship that is to be sunk or kept afloat.</summary>
    public SceneObject? GetTopEffect(bool isEnemy) => Load(isEnemy ? "Fx_Enemytop" : "Fx_Selftop");

    /// <summary>The mark under a building, by the cells that it covers.</summary>
    public SceneObject? GetBuildTarget(bool isEnemy, int sizeX, int sizeY)
    {
        var size = Math.Max(sizeX, sizeY) switch
        {
            < 4 => "small",
            < 6 => "middle",
            _ => "big",
        };
        return Load((isEnemy ? "Fx_EnemyGoal_" : "Fx_SelfGoalSign_") + size);
    }

    /// <summary>Lets a sign float over a building.</summary>
    public void ShowTopIcon(SceneObject target, bool isEnemy)
    {
        if (Load("FightTarget")?.Get<FightTargetControl>() is { } icon)
            icon.ShowIcon(isEnemy ? "AttackIcon" : "ProtectIcon", TargetParent, target);
    }

    public SceneObject? GetEndObj(bool isEnemy) => Load(isEnemy ? "Fx_EnemyPoint" : "Fx_SelfPoint");

    /// <summary>The ring that also lies under buildings, drawn closer around a ship.</summary>
    private static SceneObject? LoadForHull(string name)
    {
        var ring = Load(name);
        ring?.LocalScale = new Vector3(0.68f);
        return ring;
    }

    private static SceneObject? Load(string name) =>
        AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, name);
}

/// <summary>A sign that floats over a building.</summary>
public sealed class FightTargetControl : Component
{
    private static readonly Vector3 Above = new(0, 120, 0);

    public Image? Icon;

    private SceneObject? target;

    public void ShowIcon(string sprite, SceneObject? parent, SceneObject place)
    {
        Icon?.Sprite = ContentFolder.Shipped.Load<Sprite>("uifight/" + sprite);
        Object.SetParent(parent, keepWorld: false);
        target = place;
        Follow();
    }

    protected override void OnSettle()
    {
        if (target.IsGone())
            Object.Destroy();
        else
            Follow();
    }

    private void Follow()
    {
        if (target != null)
            Object.Position = Overhead.Place(target.Position + Above);
    }
}

/// <summary>Marks the cells where ships are heading, once for all that go to the same one.</summary>
public sealed class FightTargetManager : Singleton<FightTargetManager>
{
    private readonly Dictionary<(bool IsEnemy, int Cell), (int Count, SceneObject? Mark)> ends = [];

    private FightTargetManager() { }

    public void AddTarget(bool isEnemy, int cell)
    {
        if (!ends.TryGetValue((isEnemy, cell), out var end))
        {
            end.Mark = FightTargetFactory.Instance.GetEndObj(isEnemy);
            end.Mark?.Position = Flow.FightMap.Instance.GetPositionByCell(cell);
            if (end.Mark != null)
                FightMapSignManager.Instance.AddMiniMap(end.Mark);
        }
        ends[(isEnemy, cell)] = (end.Count + 1, end.Mark);
    }

    /// <summary>One of them arrived.</summary>
    public void RemoveTarget(bool isEnemy, int cell)
    {
        if (!ends.TryGetValue((isEnemy, cell), out var end))
            return;
        if (end.Count > 1)
        {
            ends[(isEnemy, cell)] = (end.Count - 1, end.Mark);
            return;
        }
        end.Mark?.Destroy();
        ends.Remove((isEnemy, cell));
    }
}

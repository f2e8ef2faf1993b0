using System.Numerics;
using Saltmere.Engine;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Replay;

/// <summary>The bomber that a skill called, on its way over the map.</summary>
public sealed class ReplayCommandSkill(ReplayCommandData data, SceneObject bomber)
{
    private const int SummonedBomber = 11100;

    private readonly float length = (data.EndPosition - data.StartPosition).Length();
    private readonly StepFollower picture = StepFollower.Begin(
        bomber,
        data.StartPosition,
        data.Rotation
    );
    private float covered;

    /// <summary>Its way is done.</summary>
    public bool IsExplode => covered >= length;

    /// <summary>None for a skill that nothing shows.</summary>
    public static ReplayCommandSkill? Make(ReplayCommandData data) =>
        data.SkillType == SummonedBomber
        && AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, "Bomber") is { } bomber
            ? new ReplayCommandSkill(data, bomber)
            : null;

    /// <summary>For scripts: submarines that lie in two lines where a skill begins.</summary>
    public static SceneObject CreateSubmarine(ReplayCommandData data, int num)
    {
        var parent = new SceneObject("Submarines") { Position = data.StartPosition };
        for (var i = 0; i < num; i++)
        {
            var submarine = AssetLoader.Instance.LoadSceneObject(
                AssetFamilyName.UIFX,
                "Fx_zhihuiguan_qianting"
            );
            submarine?.SetParent(parent, keepWorld: false);
            submarine?.Position = GetPositionByIndex(i, data.StartPosition with { Y = 0 });
        }
        parent.Rotation = data.Rotation;
        return parent;
    }

    /// <summary>To the left and right in turn, each second one further back.</summary>
    public static Vector3 GetPositionByIndex(int index, Vector3 position)
    {
        var file = (index + 1) / 2;
        var (side, row) = (index % 2 == 0 ? 1 : -1, file % 2 == 0 ? 1 : -1);
        return position + new Vector3(side * file * 100, 0, row * 100 - 300);
    }

    public void Run(int millisecond)
    {
        covered = Math.Min(length, covered + data.Speed * millisecond / 1000);
        var way = Course.Unit(data.EndPosition - data.StartPosition);
        picture.Follow(data.StartPosition + way * covered, data.Rotation);
        if (IsExplode)
            bomber.Destroy(0.1f);
    }
}

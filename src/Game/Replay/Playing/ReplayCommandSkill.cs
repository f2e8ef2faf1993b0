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

    public void Run(int millisecond)
    {
        covered = Math.Min(length, covered + data.Speed * millisecond / 1000);
        var way = Course.Unit(data.EndPosition - data.StartPosition);
        picture.Follow(data.StartPosition + way * covered, data.Rotation);
        if (IsExplode)
            bomber.Destroy(0.1f);
    }
}

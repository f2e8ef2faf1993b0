using System.Numerics;
using Saltmere.Engine;

namespace Saltmere.Game.Battle.Skills;

/// <summary>Marks on the sea what a released skill covers.</summary>
public sealed class SkillArea : Component
{
    /// <summary>What pictures of areas cover at a scale of 1.</summary>
    public const float BaseRadius = 300;

    private const float Height = 50;

    public Animation? Animation;

    /// <summary>A radius of 0 leaves it as it is.</summary>
    public void SetScale(int radius)
    {
        if (radius != 0)
            Object.LocalScale = new Vector3(radius / BaseRadius);
    }

    /// <summary>Shows it for some seconds.</summary>
    public void Show(Vector3 place, float seconds)
    {
        CancelCalls();
        Object.SetActive(true);
        Object.Position = place with { Y = Height };
        Animation?.Play("fanwei_quan_end");
        CallLater(nameof(SetHide), seconds);
    }

    public void SetHide() => Object.SetActive(false);
}

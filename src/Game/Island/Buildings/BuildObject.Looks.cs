using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Core.Logging;
using Saltmere.Engine;
using Saltmere.Game.Effects;

namespace Saltmere.Game.Island;

/// <summary>In the player's hand and on the ground.</summary>
public sealed partial class BuildObject
{
    /// <summary>How far a building in the player's hand hangs above the ground.</summary>
    private const float Lifted = 25;

    private const float LiftSeconds = 0.2f;

    /// <summary>What the ground's height is lowered by, so that a building stands in it by a little less than its sole.</summary>
    private const float Sunk = -4;

    public void StandOnTheGroud()
    {
        Land();
        GetBuild()?.LocalPosition = Vector3.Zero;
    }

    public void StandOnTheGroudWithAnimation()
    {
        Land();
        if (GetBuild() is { LocalPosition.Y: > 0.5f } model)
            Lift(model, 0);
    }

    public void FloatInTheAir()
    {
        if (GetBuild() is { } model)
            model.LocalPosition += new Vector3(0, Lifted, 0);
    }

    public void FloatInTheAirWithAnimation()
    {
        if (GetBuild() is { } model)
            Lift(model, model.LocalPosition.Y + Lifted);
    }

    public void Select()
    {
        SetActiveGreenGrid(true);
        ShowTop();
    }

    public void UnSelect()
    {
        SetActiveSelectArrow(false);
        SetActiveGreenGrid(false);
        ShowDefault();
        StandOnTheGroudWithAnimation();
        ResetSetSelectionEffect();
        IsShowWave(true);
    }

    public void SetActiveRedGrid(bool active) => BuildGridCompoent?.SetActiveRedGrid(active);

    public void SetActiveGreenGrid(bool active) => BuildGridCompoent?.SetActiveGreenGrid(active);

    /// <summary>Shows whether it may stand where it is.</summary>
    public void ValidationPath(bool validate)
    {
        SetSelectionEffectState(
            validate ? SelectionEffect.Status.SELECTION : SelectionEffect.Status.WARNING
        );
        SetActiveRedGrid(!validate);
        SetActiveGreenGrid(validate);
    }

    /// <param name="iSelectionEffectStatus">One of <see cref="SelectionEffect.Status"/>.</param>
    public void SetSelectionEffectState(int iSelectionEffectStatus)
    {
        if (GetBuild()?.GetOrAdd<SelectionEffect>() is not { } effect)
            return;
        effect.Enabled = true;
        effect.SetStatus(iSelectionEffectStatus);
    }

    public void ResetSetSelectionEffect() => GetBuild()?.Get<SelectionEffect>()?.Enabled = false;

    /// <summary>The water in front of a dock.</summary>
    public void IsShowWave(bool isShow)
    {
        if (!BUILD_TYPE.IsDock(BuildType))
            return;
        if (BuildSceneObject.Find("Build/Wave") is { } wave)
            wave.SetActive(isShow);
        else
            DebugHelp.LogDebug("current BuildSceneObject not Contain Wave");
    }

    // What islands do when they are selected, and technology centres while they work, buildings don't.
    public void ShowTop() { }

    public void ShowDefault() { }

    public void SetActiveSelectArrow(bool active) { }

    public void SkillDevelopment(int id) { }

    private static void Lift(SceneObject model, float height) =>
        Tween.MoveLocal(model, model.LocalPosition with { Y = height }, LiftSeconds);

    private void Land() =>
        BuildSceneObject.Position = BuildPositionUtil.GetGroudPosition(
            BuildSceneObject.Position,
            Sunk
        );
}

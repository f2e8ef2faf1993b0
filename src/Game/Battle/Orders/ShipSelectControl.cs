using System.Numerics;
using Saltmere.Core.Data;
using Saltmere.Engine;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Moves;
using Saltmere.Game.Battle.Weapons;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Orders;

/// <summary>
/// Shows what a ship is told to do, and tells her: a ring under her while she is chosen, a mark on the sea where she is
/// sent, and a line to her goal. Blue leads to a point, green and yellow to a target within and out of radar, red to one
/// that her own orders name.
/// </summary>
public sealed class ShipSelectControl : Component
{
    private static readonly Color ColorBlue = new(0, 0.78f, 1);
    private static readonly Color ColorRed = new(1, 0, 0);
    private static readonly Color ColorYellow = new(1, 1, 0);
    private static readonly Color ColorGreen = new(0, 1, 0);

    /// <summary>World units above the water, where no wave hides the line.</summary>
    private const float OverWaves = 6;

    /// <summary>Where lines to shore batteries end.</summary>
    private const float OnShore = 50;

    /// <summary>The mark on the point that she sails to.</summary>
    private SceneObject? AmisEffect;
    private SceneObject? SelectEffect;
    private Lines? SelectLinerenderer;
    private SceneObject? TargetObj;

    /// <summary>The player chose a ship, sent her to a point, gave her a target: for the tutorial.</summary>
    public static Signal<ShipSelectControl> Chosen { get; } = new();

    public static Signal<ShipSelectControl> Sent { get; } = new();

    public static Signal<ShipSelectControl> ToldToAttack { get; } = new();

    [Derived]
    public AStarMoveCommand? MoveCommand { get; private set; }

    [Derived]
    public CommandTransform? AttackTarget { get; private set; }

    [Derived]
    public bool IsShowLine { get; private set; }

    [Derived]
    public bool IsGreen { get; private set; }

    [Derived]
    public bool IsTargetEnterRadar { get; private set; }

    [Derived]
    public bool IsSink { get; private set; }

    /// <summary>Her own orders chose the target.</summary>
    [Derived]
    public bool IsAttackPatrol { get; private set; }

    /// <summary>The player's next order is for her.</summary>
    [Derived]
    public bool IsChosen { get; private set; }

    /// <summary>She is one of those whom he chose last, whether or not he has given his order.</summary>
    [Derived]
    public bool IsLed { get; private set; }

    /// <summary>Where the player's last order leads her, until she has done it.</summary>
    public Vector3? Goal =>
        IsShowLine && !IsAttackPatrol && !TargetObj.IsGone() ? TargetObj.Position : null;

    public void SetMoveCommand(AStarMoveCommand? command) => MoveCommand = command;

    /// <summary>Sends her to a point on the sea.</summary>
    public void SetMoveObject(Vector3 point)
    {
        if (IsDestroyed || IsSink)
            return;
        Prepare();
        AmisEffect!.Position = point with { Y = 0 };
        TargetObj = AmisEffect;
        MoveCommand?.SetMoveTarget(AmisEffect);
        (IsGreen, IsAttackPatrol, AttackTarget) = (false, false, null);
        Show(ColorBlue, isPoint: true);
        CancelSelect();
        Sent.Raise(this);
    }

    /// <summary>Has her attack a ship or a building.</summary>
    public void SetAttackTarget(CommandTransform target)
    {
        if (IsDestroyed || IsSink)
            return;
        (AttackTarget, TargetObj) = (target, target.SceneObject);
        MoveCommand?.SetAttackTarget(target);
        SetGreen();
        IsAttackPatrol = false;
        Show(null, isPoint: false);
        CancelSelect();
        AimMark.Show(target);
        ToldToAttack.Raise(this);
    }

    /// <summary>Shows a target that her own orders chose.</summary>
    public void SetAttackTargetWitchRedLine(CommandTransform target)
    {
        if (IsDestroyed)
            return;
        (AttackTarget, TargetObj) = (target, target.SceneObject);
        Show(ColorRed, isPoint: false);
        IsAttackPatrol = true;
    }

    public void SetGreen()
    {
        if (IsGreen || IsAttackPatrol)
            return;
        SetLineColor(ColorGreen);
        IsGreen = true;
    }

    public void SetYellow()
    {
        if (!IsGreen || IsAttackPatrol)
            return;
        SetLineColor(ColorYellow);
        IsGreen = false;
    }

    public void SetRed() => SetLineColor(ColorRed);

    public void SetLineColor(Color color) => SelectLinerenderer?.Color = color;

    public void SetTargetIsEnterRadar(bool isInside) => IsTargetEnterRadar = isInside;

    public bool GetTargetIsEnterRadar() => IsTargetEnterRadar;

    /// <summary>Whether she was given a target.</summary>
    public bool IsMoveToTarget() => AttackTarget != null;

    public void ShowSelect()
    {
        Prepare();
        SelectEffect?.SetActive(true);
        IsChosen = IsLed = true;
        Chosen.Raise(this);
    }

    public void CancelSelect()
    {
        SelectEffect?.SetActive(false);
        IsChosen = false;
    }

    public void HideEffect()
    {
        HideOrder();
        CancelSelect();
        IsLed = false;
    }

    /// <summary>She has done what she was told, or can't any more.</summary>
    public void HideSelect()
    {
        if (IsDestroyed)
            return;
        HideOrder();
        (IsShowLine, IsGreen, IsAttackPatrol, AttackTarget) = (false, false, false, null);
    }

    public void SetIsSink()
    {
        IsSink = true;
        CancelSelect();
    }

    /// <summary>Leads the tutorial on, as its step wanted this ship to be ordered.</summary>
    public void NextGuide()
    {
        var guide = GuideDataManager.Instance;
        guide.DestoryGuidePanel();
        guide.NormalDelegateProcess();
        if (guide.CurrentData.ShowNextGuideIm is 1 or 2)
            guide.ShowNextGuideEx(false);
    }

    /// <summary>For scripts: the same, unless the prologue leads by itself.</summary>
    public void OnTriggerguidance()
    {
        if (PrologueStateMgr.Instance.ShipSelectControl_OnNextGuide())
            NextGuide();
    }

    protected override void OnSettle()
    {
        if (!IsShowLine || SelectLinerenderer == null)
            return;
        // A wreck is still there for seconds, and a ship whose engines are out looks for nobody else meanwhile.
        if (TargetObj.IsGone() || AttackTarget != null && Targets.IsGone(AttackTarget))
        {
            HideSelect();
            return;
        }
        SelectLinerenderer.Clear();
        SelectLinerenderer.Add(
            TargetObj.Position with
            {
                Y =
                    AttackTarget is BuildingBase building && !BUILD_TYPE.IsDock(building.BuildType)
                        ? OnShore
                        : OverWaves,
            },
            Object.Position with
            {
                Y = OverWaves,
            }
        );
    }

    protected override void OnDestroyed()
    {
        foreach (var made in (SceneObject?[])[AmisEffect, SelectEffect, SelectLinerenderer?.Object])
            if (!made.IsGone())
                made.Destroy();
    }

    /// <summary>Makes what she is shown by, at the first order. A fight that nobody sees needs only the point.</summary>
    private void Prepare()
    {
        if (AmisEffect != null)
            return;
        var isSeen = Fight.Current?.Context.effectPool != null;
        AmisEffect = (isSeen ? Make("FxAim_end", null) : null) ?? new SceneObject("Aim");
        if (!isSeen)
            return;
        SelectEffect = Make("Fx_Aim", Object);
        SelectLinerenderer = Make("Fx_Line", null)?.Get<Lines>();
    }

    private static SceneObject? Make(string name, SceneObject? parent)
    {
        var made = AssetLoader.Instance.LoadSceneObject(AssetFamilyName.UIFX, name);
        made?.SetParent(parent, keepWorld: false);
        made?.SetActive(false);
        return made;
    }

    private void HideOrder()
    {
        SelectLinerenderer?.Object.SetActive(false);
        AmisEffect?.SetActive(false);
    }

    private void Show(Color? color, bool isPoint)
    {
        Prepare();
        if (color is { } shown)
            SetLineColor(shown);
        AmisEffect?.SetActive(isPoint);
        SelectLinerenderer?.Object.SetActive(true);
        IsShowLine = true;
    }
}

using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Fleet;

/// <summary>Base of the ships in the dock's lists: what their buttons ask for, and how they come and go.</summary>
public abstract class DockTile : ShipTile
{
    public const string Stay = "UIDockListCellStay";
    public const string Gone = "UIDockListCellRemove";

    private const string Appear = "UIDockListCellAppear";
    private const string Flip = "UIDockListCellFlip";

    /// <summary>The cells further back come without a clip.</summary>
    private const int LastMoving = 4;

    private const float BeforeEntry = 0.05f;

    /// <summary>How a cell comes in.</summary>
    public static class UIDockAnimation
    {
        public const int Unknown = 0;
        public const int Enter = 1;
        public const int Change = 2;
    }

    /// <summary>The column where it stands.</summary>
    [Derived]
    public int Index { get; set; }

    /// <summary>Comes with the ship and her column.</summary>
    [Derived]
    public Action<int, int>? OnBtnSellEvent { get; set; }

    [Derived]
    public Action<int>? OnRepairEvent { get; set; }

    [Derived]
    public Action<int>? OnFastRepairEvent { get; set; }

    [Derived]
    public Action<int>? OnOpenAssembleEvent { get; set; }

    /// <summary>The cell has gone; comes with its column.</summary>
    [Derived]
    public Action<int>? OnRemoveCallBack { get; set; }

    /// <summary>The cell begins to come in.</summary>
    [Derived]
    public Action? AnimationAction { get; set; }

    /// <summary>One of <see cref="UIDockAnimation"/>.</summary>
    [Derived]
    public int iUIDockAnimation { get; set; }

    /// <summary>Whether it still has to come in.</summary>
    [Derived]
    public bool IsPlayAnimation { get; set; }

    /// <summary>These four are for scripts that make cells of their own.</summary>
    public void SetRemoveCallBack(Action<int>? action) => OnRemoveCallBack = action;

    public void SetAnimationAction(Action? action) => AnimationAction = action;

    public void SetUIDockAnimation(int kind) => iUIDockAnimation = kind;

    public void SetIsPlayAnimation(bool isPending) => IsPlayAnimation = isPending;

    public void OnSellClick() => OnBtnSellEvent?.Invoke(ShipId, Index);

    public void OnRepairClick() => OnRepairEvent?.Invoke(ShipId);

    public void OnFastRepairClick() => OnFastRepairEvent?.Invoke(ShipId);

    public void OnOpenAssembleClick()
    {
        if (IsRepair)
            UITipUtil.ShowEx(Language.WARSHIP_UNDER_REPAIR);
        else
            OnOpenAssembleEvent?.Invoke(ShipId);
    }

    /// <summary>The clip that takes it away calls this at its end.</summary>
    public void RemoveCallback() => OnRemoveCallBack?.Invoke(Index);

    public void PlayAnimation()
    {
        // It may have been about to come in with another ship.
        CancelCalls();
        var (clip, begin) = iUIDockAnimation switch
        {
            UIDockAnimation.Enter => (Appear, nameof(AnimationDockListCellAppear)),
            UIDockAnimation.Change => (Flip, nameof(AnimationDockListCellChange)),
            _ => ("", ""),
        };
        if (Index > LastMoving || !IsPlayAnimation || clip == "")
            Play(Stay);
        else
        {
            Object.Get<Animation>()?.Jump(clip, 0);
            CallLater(begin, BeforeEntry);
        }
        IsPlayAnimation = false;
    }

    public void AnimationDockListCellAppear() => ComeIn(Appear);

    public void AnimationDockListCellChange() => ComeIn(Flip);

    public void Play(string clip) => Object.Get<Animation>()?.Play(clip);

    private void ComeIn(string clip)
    {
        Play(clip);
        AnimationAction?.Invoke();
    }
}

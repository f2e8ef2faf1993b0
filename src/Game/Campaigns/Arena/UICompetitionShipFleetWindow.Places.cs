using Saltmere.Engine;
using Saltmere.Game.UI;

namespace Saltmere.Game.Campaigns;

/// <content>What can be done with a ship that stands on the water: a tap opens a panel beside her.</content>
public sealed partial class UICompetitionShipFleetWindow
{
    private const int Nobody = -1;
    private const float BelowShip = -130;

    private int moveClickIndex = Nobody;
    private bool isMoveShowOn;
    private bool isMoveOn;

    /// <summary>Shows the panel and the strip, or the button that takes the moving ship off.</summary>
    public void SetClickShipDown(bool isClick)
    {
        Show("UIGroup_MovePanel", isClick);
        Show("UIGroup_Bottom", isClick);
        Show("UIGroup_ShipDown", !isClick);
    }

    /// <summary>The back key first ends what was begun with a ship.</summary>
    public override bool StepBack()
    {
        if (!isMoveOn && !isMoveShowOn)
            return base.StepBack();
        EndMove();
        return true;
    }

    private void BindPlaces()
    {
        EndMove();
        Bind("Button_MovePanel", EndMove);
        Bind("Button_Move", BeginMove);
        Bind("Button_ClickShipDown", TakeOff);
        Bind("Button_MoveEquip", () => Equip(Group.shipdic[moveClickIndex]!.ShipId));

        void Bind(string button, Action action) =>
            GetTargetUIComponent<Button>(button).onClickAddListener(action);
    }

    internal void OnRelease(int place)
    {
        if (isMoveOn)
        {
            if (place == moveClickIndex)
                dicGrid[place].ResetShip();
            else
            {
                var (moved, other) = (Group.shipdic[moveClickIndex], Group.shipdic[place]);
                Put(moveClickIndex, null);
                Put(place, moved);
                Put(moveClickIndex, other);
                Refresh();
            }
            EndMove();
        }
        else if (!isMoveShowOn && Group.shipdic[place] != null)
        {
            (isMoveShowOn, moveClickIndex) = (true, place);
            if (GetTargetUIComponent<UIGroup>("UIGroup_MovePanel")?.Object is not { } panel)
                return;
            var follow = panel.GetOrAdd<UIFollow>();
            follow.SetTarget(dicGrid[place].GetMoveShowTra()!);
            // Her name stands above her.
            follow.SetOffset(0, 0, BelowShip);
            follow.Floor = Object.GetInChildren<UICompetitionFleetBar>()?.Object.Rect;
            panel.SetActive(true);
        }
    }

    private void BeginMove()
    {
        (isMoveOn, isMoveShowOn) = (true, false);
        SetClickShipDown(false);
        Mark(true);
    }

    private void EndMove()
    {
        isMoveOn = isMoveShowOn = false;
        SetClickShipDown(true);
        Show("UIGroup_MovePanel", false);
        Mark(false);
    }

    public void TakeOut(int shipId)
    {
        foreach (var (place, ship) in Group.shipdic)
            if (ship?.ShipId == shipId)
            {
                moveClickIndex = place;
                TakeOff();
                return;
            }
    }

    private void TakeOff()
    {
        EndMove();
        Put(moveClickIndex, null);
        Refresh();
    }

    /// <summary>Marks the places that the player may tap.</summary>
    private void Mark(bool isOn)
    {
        foreach (var grid in dicGrid.Values)
            grid.SetMoveShipBg(isOn);
    }

    private void Show(string part, bool isShown) =>
        GetTargetUIComponent<UIGroup>(part)?.Object.SetActive(isShown);
}

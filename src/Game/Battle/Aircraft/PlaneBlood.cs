using System.Numerics;
using Saltmere.Core.Ships;
using Saltmere.Engine;
using Saltmere.Game.Battle.Screen;
using Saltmere.Game.Resources;

namespace Saltmere.Game.Battle.Aircraft;

/// <summary>How many planes a squadron has left, shown over it: a part of the bar for each.</summary>
public sealed class PlaneBlood : Component
{
    private const float Width = 69;
    private static readonly Vector3 Above = new(0, 40, 0);

    private SceneObject? target;

    /// <summary>Holds the marks at the end of each plane's part.</summary>
    public SceneObject? MaskParent;

    /// <summary>The filled part.</summary>
    public Image? BloodImage;

    public Image? Icon;

    public void Init(SceneObject? parent, SceneObject squadron, int planeType, int num, int type)
    {
        Object.SetParent(parent, keepWorld: false);
        Object.LocalScale = Vector3.One;
        target = squadron;
        Icon?.Sprite = AssetLoader.Instance.LoadSprite("atlas_blood", GetIconName(planeType));
        BloodImage?.Color = GetBloodColor(type);
        InitMask(num);
    }

    public void SetValue(float value) => BloodImage?.Amount = value;

    public string GetIconName(int planeType) =>
        planeType switch
        {
            PlaneType.Fighter => "PlanIconFighter",
            PlaneType.Torpedo => "PlanIconTorpedo",
            PlaneType.Bombing => "PlanIconBomber",
            _ => "PlanIconScout",
        };

    /// <summary>Allies fly in the player's colour.</summary>
    public Color GetBloodColor(int bloodColorType) =>
        bloodColorType == FightBloodColorType.Red
            ? new Color(179f / 255, 57f / 255, 56f / 255)
            : new Color(32f / 255, 148f / 255, 229f / 255);

    public void InitMask(int num)
    {
        foreach (var mark in MaskParent?.Children.ToArray() ?? [])
            mark.DestroyNow();
        if (num == 1)
            return;
        for (var i = 1; i <= num; i++)
        {
            var mark = AssetLoader.Instance.LoadSceneObject("uifight", "PlaneMask");
            mark?.SetParent(MaskParent, keepWorld: false);
            mark?.LocalPosition = new Vector3(Width / num * i - Width / 2, 0, 0);
        }
    }

    /// <summary>Without its squadron it stays where it was.</summary>
    protected override void OnSettle()
    {
        if (!target.IsGone())
            Object.Position = Overhead.Place(target.Position + Above);
    }
}

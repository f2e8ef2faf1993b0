using System.Numerics;
using Saltmere.Core.Fights;
using Saltmere.Core.Text;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Island;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Guild;

/// <summary>The ten strongholds on the water, coloured by who holds them. A tap chooses one.</summary>
public sealed class GuildWarMap : Component
{
    private const float RowLength = 740;
    private const float Apart = 880;

    /// <summary>The whole map is seen at once, from far away: its labels are larger than those of the world map.</summary>
    internal const float LabelSize = 1.35f;

    /// <summary>The middle of the scene.</summary>
    private const float Middle = 1125;
    private const float FirstRow = 0;
    private const string Mark = "Fx_SelfGoalSign_big";

    private static readonly Color own = GeneralUtils.HtmlStringToColor("7CC4F2");
    private static readonly Color enemy = GeneralUtils.HtmlStringToColor("F2917C");
    private static readonly Color neutral = GeneralUtils.HtmlStringToColor("E8D9B0");

    private readonly Dictionary<int, SceneObject> places = [];
    private SceneObject? mark;

    /// <summary>Told with the tapped stronghold; 0 for a tap on the water.</summary>
    [Derived]
    public Action<int>? Chosen { get; set; }

    public static string NameOf(int stronghold) =>
        Localization.Instance.GetString(Language.WAR_HOLD_1 + stronghold - 1);

    public static Vector3 PlaceOf(int stronghold)
    {
        var (place, count) = WarMap.PlaceOf(stronghold);
        return new Vector3(
            Middle + (place - (count - 1) / 2f) * Apart,
            0,
            FirstRow + WarMap.RowOf(stronghold) * RowLength
        );
    }

    public void Show(IEnumerable<GuildStrongholdData> strongholds)
    {
        var guild = DataPool.Instance.roleDataMgr.GuildID;
        foreach (var hold in strongholds)
        {
            if (!places.TryGetValue(hold.Id, out var place))
                continue;
            var side =
                hold.GuildId == 0 ? neutral
                : hold.GuildId == guild ? own
                : enemy;
            place.Get<MyIslandName>()?.SetColor(side);
            place
                .GetOrAdd<StrongholdInfo>()
                .Show(
                    hold.Power,
                    hold.GuildId == 0 ? ResourceIslandInfo.ResourceIslandType.System
                        : hold.GuildId == guild ? ResourceIslandInfo.ResourceIslandType.Self
                        : ResourceIslandInfo.ResourceIslandType.Enemy
                );
        }
    }

    /// <summary>Marks the chosen one; 0 for none.</summary>
    public void Choose(int stronghold)
    {
        mark ??= AssetLoader.Instance.LoadSceneObject(AssetFamilyName.FIGHTTARGET, Mark);
        mark?.SetActive(stronghold != 0);
        if (stronghold != 0)
            mark?.Position = PlaceOf(stronghold);
    }

    /// <summary>Labels want the scene's camera, which stands by now.</summary>
    protected override void OnStarted()
    {
        foreach (var id in WarMap.All)
        {
            MapSlot.Make($"Stronghold{id}", Object);
            var place = places[id] = Object.Find($"Stronghold{id}")!;
            place.Position = PlaceOf(id);
            place
                .Get<MapSlot>()!
                .Show(
                    NameOf(id),
                    id is WarMap.Capital or WarMap.EnemyCapital ? "Playerisland" : "Reisland",
                    false
                );
            place.Get<MyIslandName>()?.NameBlueprint?.LocalScale *= LabelSize;
        }
        Object.GetOrAdd<TapGesture>().Recognised.Add(OnTap);
    }

    private void OnTap(TapGesture tap) =>
        Chosen?.Invoke(places.FirstOrDefault(each => each.Value == tap.Selected).Key);
}

/// <summary>How strongly a stronghold is defended, in the colour of who holds it.</summary>
public sealed class StrongholdInfo : IslandLabel
{
    private static readonly string[] backgrounds =
    [
        "PVEIslandResPvPBg",
        "PVEIslandResPlayerBg",
        "PVEIslandResNpcBg",
    ];

    protected override string TemplateName => "PanelStrongholdInfo";

    protected override void OnCreated()
    {
        base.OnCreated();
        ResInfoSceneObject?.LocalScale *= GuildWarMap.LabelSize;
    }

    /// <param name="side">See <see cref="ResourceIslandInfo.ResourceIslandType"/>.</param>
    public void Show(int power, int side)
    {
        var plate = ResInfoSceneObject?.Find("Background");
        plate?.Get<Image>().SetSprite(AssetFamilyName.UIRESISLAND, backgrounds[side]);
        plate?.Find("Power")?.Get<Label>()?.SetValue(power.ToCurrencyFormat());
    }
}

/*
 * Keeps the resource islands of the world map in step with the player's data. Init ties table rows
 * to their slots, UpdateIslands joins the server's list to those slots, and Show writes the label
 * and starts or ends the cargo line. OnStarted runs the first pass and OnResIsland repeats it,
 * while OnEnabled asks the server for fresh data. A tap goes from Enter to Ask, which fetches the
 * guarding fleet and opens the window from the reply. Init must come before UpdateIslands, since
 * islands without a known slot are passed over.
 */
using Saltmere.Core.Data;
using Saltmere.Core.Events;
using Saltmere.Core.Json;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Text;
using Saltmere.Engine;
using Saltmere.Game.Guide;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.Island;

/// <summary>The resource islands on the world map: who holds each, and what a tap on one leads to.</summary>
public sealed class ResIslandLoader : MapLoader
{
    /// <summary>
    /// Keyed by the row's Model, which is also the slot's name on the map, so that a tapped object
    /// can be looked up directly.
    /// </summary>
    private readonly Dictionary<string, ResIslandObject> m_DictResIsland = [];

    /// <summary>One question is on its way; further taps wait.</summary>
    private bool isEnterOver;

    private IEnumerable<SceneObject> Wild => Object.World.Find("zhuangshi")?.Children ?? [];

    public void OnResIsland() => UpdateIslands();

    /// <summary>Finds the places of all islands, and hides them.</summary>
    public void Init()
    {
        // A second run would hide the islands that Show has already filled in.
        if (m_DictResIsland.Count > 0)
            return;
        // One that names no place is for developers.
        foreach (
            var row in ConfigManager
                .GetInstance()
                .ResIsland()
                .GetConfig()
                .Values.Where(row => row.Model != "")
        )
            if (Object.Find(row.Model) is { } slot)
            {
                slot.SetActive(false);
                m_DictResIsland[row.Model] = new ResIslandObject(slot);
            }
            else
                DebugHelp.LogError("can not find island {0}", row.Model);
    }

    public void UpdateIslands()
    {
        foreach (var island in DataPool.Instance.resIslandDataMgr.ListResIslandItem)
            if (island.Row is { } row && m_DictResIsland.TryGetValue(row.Model, out var place))
            {
                // Read before the next line overwrites it. The first sight of an island goes
                // through Later; a change to a known one shows at once. Show may run twice for one
                // place, as it reuses the label and compares the line's state.
                var isNew = place.Island == null;
                place.Island = island;
                if (isNew)
                    Later(() => Show(place));
                else
                    Show(place);
            }
    }

    public void ShowNextGuide() => GuideDataManager.Instance.ShowNextGuideEx(false);

    public override void Enter(SceneObject island)
    {
        if (m_DictResIsland.GetValueOrDefault(island.Name)?.Island is { } known)
            Ask(known);
    }

    /// <summary>Asks who guards an island, and opens its window.</summary>
    public void Ask(ResIslandItemData island)
    {
        if (isEnterOver)
            return;
        // True while the reply is awaited, whatever the name suggests. All three outcomes must
        // lower it, or no island would answer a tap again.
        isEnterOver = true;
        var request = new ResIslandRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                isEnterOver = false;
                var power = JsonUtil
                    .GetValues(reply.JsonObject, "ship_data_list")
                    .Sum(ship => JsonUtil.GetInt32(ship, "fight_power", 0));
                // The id matters here, not the object: the list may have been rebuilt during the
                // request, and the lookup by id then finds the present entry.
                ShowResislandInfo(
                    island.IsMine ? 0 : 1,
                    island.Type,
                    island.IslandId,
                    JsonUtil.GetInt32(reply.JsonObject, "resisland_refresh_time", 0),
                    power,
                    island.OccupantId,
                    island.AttackerID
                );
            },
            OnError = _ => isEnterOver = false,
            OnFail = () => isEnterOver = false,
        };
        request.GetResIslandFleetInfo(island.IslandId);
    }

    /// <summary>Opens the island's window.</summary>
    public static void ShowResislandInfo(
        ResIslandItemData island,
        int fightPower,
        int refreshTime
    ) =>
        UIManager
            .Instance.PushWindow(AssetFamilyName.UIRESISLAND, "UIResIslandInfo", false)
            ?.Get<UIResIslandInfoWindow>()
            ?.SetInfo(island, fightPower, refreshTime);

    /// <summary>The same by the island's id. What else is handed over, the island knows itself.</summary>
    public static void ShowResislandInfo(
        int iStatus,
        int islandType,
        int islandId,
        int refreshTime,
        int fightPower,
        long ownerID,
        long attackID
    )
    {
        // If the island has left the list since the tap, no window opens.
        if (DataPool.Instance.resIslandDataMgr.GetResIslandItemData(islandId) is { } island)
            ShowResislandInfo(island, fightPower, refreshTime);
    }

    /// <summary>
    /// A tutorial step whose IsUI is 9 leaves these islands open to taps; ResIslandLoaderManager
    /// compares the two numbers, so loaders that shared one would be let through together.
    /// </summary>
    protected override void OnCreated() => iResLoaderType = 9;

    protected override void OnEnabled()
    {
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnResIsland, this);
        if (!IsOnline)
            return;
        new ResIslandRequest
        {
            OnSuccess = reply =>
                DataPool.Instance.resIslandDataMgr.Init(
                    JsonUtil.GetJsonObject(reply.JsonObject, "res_island")
                ),
        }.Info();
    }

    protected override void OnStarted()
    {
        Init();
        UpdateIslands();
        EnableFinger();
    }

    /// <summary>Cargo ships sail to the player's islands only.</summary>
    private void ShowLine(ResIslandObject place, ConfigItemResIsland row, bool isMine)
    {
        if (isMine == place.HasLine)
            return;
        // Set before the load starts: another Show meanwhile returns above and does not load a
        // second line, and the callback can tell whether the island was lost in between.
        place.HasLine = isMine;
        if (!isMine)
        {
            place.Line?.Destroy();
            place.Line = null;
            return;
        }
        AssetLoader.Instance.LoadSceneObjectAsync(
            AssetFamilyName.WAYPOINTLINE,
            row.WayPointLine,
            made =>
            {
                // If the island is lost during the load, Line is still null at that time, so the
                // late object has to be destroyed here. A route also needs the player's port to
                // start from.
                if (
                    IsDestroyed
                    || !place.HasLine
                    || Object.Find(ResIslandMyLoader.Slot) is not { } port
                )
                {
                    made.DestroyNow();
                    return;
                }
                place.Line = made;
                made.Get<WaypointLine>()?.m_Waypoints = CargoRoute.Find(
                    port.Position,
                    place.Object.Position,
                    [.. Object.Children.Concat(Wild).Select(slot => slot.Position)]
                );
                made.SetParent(Object.World.Find("Ocean/Waypoints"), keepWorld: false);
            }
        );
    }

    private void Show(ResIslandObject place)
    {
        var (island, row) = (place.Island!, place.Island!.Row!);
        ShowLine(place, row, island.IsMine);
        var ownLevel = (int)DataPool.Instance.roleDataMgr.Lv;
        // IsMine comes first, because the player's own island has an OccupantId too and would
        // otherwise count as an enemy's. The level is the holder's, or the player's own if nobody
        // holds it: for a player at level 30, an enemy's island at 42 shows 42 and a free one 30.
        var (name, holder, level) = island switch
        {
            { IsMine: true } => (
                Localization.Instance.GetString(Language.ResIslandLoaderUpdateIslands3),
                ResourceIslandInfo.ResourceIslandType.Self,
                ownLevel
            ),
            { OccupantId: not 0 } => (
                island.OccupantName
                    + Localization.Instance.GetString(Language.ResIslandLoaderUpdateIslands2),
                ResourceIslandInfo.ResourceIslandType.Enemy,
                island.OccupantLv
            ),
            _ => (
                Localization.Instance.GetString(Language.ResIslandLoaderUpdateIslands1),
                ResourceIslandInfo.ResourceIslandType.System,
                ownLevel
            ),
        };
        place.Object.Get<MapSlot>()!.Show(name);
        var label = place.Object.GetOrAdd<ResourceIslandInfo>();
        (label.ResourceType, label.IslandType, label.Level) = (row.ResType, holder, level);
    }

    /// <summary>A place on the map and the island that it shows.</summary>
    public sealed class ResIslandObject(SceneObject slot)
    {
        public SceneObject Object { get; } = slot;

        public ResIslandItemData? Island { get; set; }

        /// <summary>A cargo ship sails there, or is about to.</summary>
        public bool HasLine { get; set; }

        /// <summary>
        /// Null while the line is loading or when the island is not the player's.
        /// </summary>
        public SceneObject? Line { get; set; }
    }
}

/*
 * Keeps the ids of both players and of the scene, and uses them to address reports to the server.
 * Init sets all three and has to run before a report, or the ids are still 0. A death is reported
 * by the owner's id plus the number and kind of the node, while a call for reinforcement carries
 * the scene and a position.
 */
using Saltmere.Core.App;
using Saltmere.Core.Json;
using Saltmere.Game.Battle.Aircraft;
using Saltmere.Game.Battle.Buildings;
using Saltmere.Game.Battle.Flow;
using Saltmere.Game.Battle.Ships;

namespace Saltmere.Game.Battle;

/// <summary>Names what fights as the server knows it: by its owner, its number and its kind.</summary>
public sealed class FightVerificationManager : Singleton<FightVerificationManager>
{
    private FightVerificationManager() { }

    public long AtkID { get; private set; }

    public long DefID { get; private set; }

    public int SceneID { get; private set; }

    public void Init(long atkId, long defId, int sceneId) =>
        (AtkID, DefID, SceneID) = (atkId, defId, sceneId);

    /// <summary>
    /// Changes the scene alone; both players' ids stay.
    /// </summary>
    public void SetPvpSceneID(int sceneId) => SceneID = sceneId;

    public bool GetIsEnemyByID(long id) => id == DefID;

    public int GetSceneID() => SceneID;

    /// <summary>
    /// The enemy here is the defending side, in line with GetIsEnemyByID.
    /// </summary>
    public long GetUserID(bool isEnemy) => isEnemy ? DefID : AtkID;

    /// <summary>
    /// Null and nodes of other kinds give (0, 0), which FightDeath sends on like any other pair.
    /// </summary>
    public static (int Id, int Type) GetIDAndType(CommandBase? node) =>
        node switch
        {
            ShipBase ship => (ship.ShipData.ShipUid, 1),
            BuildingBase building => (building.BuildingData.BuildUid, 2),
            SquadronBase squadron => (squadron.PlaneData.PlaneUid, 3),
            _ => (0, 0),
        };

    /// <summary>A ship sank or a building broke down.</summary>
    public void FightDeath(CommandBase? node, bool isEnemy)
    {
        var (id, type) = GetIDAndType(node);
        new FightRequest().TargetDeath(GetUserID(isEnemy), id, type);
    }

    public void CallReinforcement(float x, float y, float z) =>
        new BattleRequest().CallReinforcement(
            new JsonData
            {
                ["scene_id"] = SceneID,
                ["skill_pos"] = new JsonData
                {
                    ["x"] = x,
                    ["y"] = y,
                    ["z"] = z,
                },
            }
        );
}

using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Net;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Practice.Game;

/// <summary>Why a request is refused: rows of the table of codes, whose texts the player gets to see.</summary>
public enum Refusal
{
    Failed = 1,
    Resources = 2,
    Diamonds = 4,
    StoresFull = 6,
    Level = 9,
    CommandPost = 10,
    Busy = 11,
    NoRoom = 14,
    TooMany = 15,
    HarbourFull = 16,
    WarehouseFull = 17,
    FleetTooHeavy = 18,
    EmptyFleet = 19,
    AtSea = 20,
    NotOpenYet = 22,
    Taken = 23,
    NobodyThere = 24,
    NothingThere = 25,
    UnfitName = 26,
    NameTaken = 27,
    Protected = 29,
    GuildFull = 31,
    FewTrophies = 32,
    JustLeft = 33,
    GuildCoins = 34,
    Title = 35,
    TitleFull = 36,
    NoTitle = 31400,
    GuildFort = 37,
    ResearchCentre = 38,
    TooFast = 39,
    LongEnough = 40,
    FullyImproved = 41,
    NoFleet = 42,
    NoWar = 43,
    TooFar = 44,
    NotInCapital = 45,
    CorpsFull = 46,
    NotReady = 47,
    NoWeapons = 2015,
    HasPost = 31200,
    NoGuild = 31300,
    GuildGone = 31301,
    InGuild = 31302,
    CorpsGone = 31303,
    NoCorps = 31304,
    NotInCorps = 31305,
    LeadsCorps = 31306,
    CallEnded = 31307,
    AttackEnded = 31308,
    Arrived = 31309,
    ReportGone = 31310,
    OfferGone = 31311,
    WorkDone = 31312,
    HoldLost = 31313,
    Institute = 31600,
    BaseTooHeavy = 31601,
    SkillsChosen = 31602,
    PlacesFilled = 31603,
    Factory = 31604,
    Unfit = 31605,
    LargestHarbour = 31606,
    LargestWarehouse = 31607,
}

/// <summary>What a request gets back: 200 with a result, or another code.</summary>
public readonly record struct Reply(int Code, JsonData? Result, string Error = "")
{
    public bool IsOk => Code == ErrorCode.OK;

    public static Reply Ok(JsonData? result = null) => new(ErrorCode.OK, result ?? new JsonData());

    /// <summary>A result of one member.</summary>
    public static Reply Ok(string name, JsonData? value) => Ok(new JsonData { [name] = value });

    public static Reply Refuse(Refusal why, string error = "") => new((int)why, null, error);

    /// <summary>The same where the text has places for numbers: how much is needed, and how much there is.</summary>
    public static Reply Refuse(Refusal why, int first, int second = 0) =>
        new((int)why, new JsonData { ["values"] = JsonData.NewArray(first, second) });

    /// <summary>For what the player can do nothing about; the error is for logs.</summary>
    public static Reply Refuse(string error) => Refuse(Refusal.Failed, error);
}

/// <summary>One request or numbered message of a player.</summary>
public sealed record Request(
    Player Player,
    string Route,
    JsonData Data,
    PlayerConnection Connection,
    GameServer Server
)
{
    public int Int(string name) => Data.Int(name);

    public string Text(string name) => JsonUtil.GetString(Data, name, "")!;

    /// <summary>What the client hears behind the reply.</summary>
    public Changes Changes { get; private set; } = new();

    /// <summary>
    /// Changes the player and the guilds, all of it or nothing. What is refused or fails leaves no trace: nobody hears of it either.
    /// </summary>
    internal Reply Change(Func<Reply> change)
    {
        var before = Changes;
        Changes = new Changes();
        var isKept = false;
        try
        {
            var reply = Player.Change(change, Server.Guilds.File);
            isKept = reply.IsOk;
            return reply;
        }
        finally
        {
            if (isKept)
                Changes.Keep(before);
            else
                Changes = before;
        }
    }

    /// <summary>Tells of the player's level, money and the like.</summary>
    public void TellRole() => Changes.Tell(ProtocolEvent.ON_ROLE_CHANGE, Player["role"]);

    public void TellFleets() => Changes.Tell(ProtocolEvent.ON_FLEET_CHANGE, Player["fleet"]);

    /// <summary>Tells of a thing that is new or has changed.</summary>
    internal void Tell(Kind kind, JsonData thing) => Changes.Tell(kind.Push, kind.List, thing);

    /// <summary>Tells of a ship with all that she carries.</summary>
    internal void TellShip(JsonData ship)
    {
        Tell(Inventory.Ship, ship);
        var id = ship[Inventory.Ship.Id]!.ToString();
        foreach (var kind in Inventory.Carried)
        foreach (var thing in Player[kind.Feature][kind.List].Elements())
            if (thing[kind.UsedBy]?.ToString() == id)
                Tell(kind, thing);
    }

    /// <summary>Tells of a thing that the player no longer has.</summary>
    internal void TellGone(Kind kind, JsonData thing) =>
        Changes.Tell(
            kind.Push,
            kind.List,
            new JsonData { [kind.Id] = thing[kind.Id], ["del"] = true }
        );
}

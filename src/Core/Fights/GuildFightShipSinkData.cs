using Saltmere.Core.Json;

namespace Saltmere.Core.Fights;

/// <summary>How many ships of a kind a side had in a guild fight, and lost.</summary>
public sealed class GuildFightShipSinkData
{
    public int iShipType;
    public int TotalNun;
    public int SinkNum;

    public void SetShipType(int iShipType) => this.iShipType = iShipType;

    public void AddShipNum() => TotalNun++;

    public void AddShipSink() => SinkNum++;

    public JsonData DataToJson() =>
        new()
        {
            ["ship_type"] = iShipType,
            ["total"] = TotalNun,
            ["sink"] = SinkNum,
        };
}

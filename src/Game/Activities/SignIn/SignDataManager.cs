using Saltmere.Core.Json;

namespace Saltmere.Game.Activities;

/// <summary>How far the player is with signing in each day.</summary>
public sealed class SignDataManager() : DataManager()
{
    /// <summary>Which rewards the present cycle has.</summary>
    public int CurrentGroup_Index { get; private set; }

    public int HaveSigned_Number { get; private set; }

    /// <summary>1 once today is signed.</summary>
    public int Today_Ischeckin { get; set; }

    /// <summary>Missed days that the player may make up for.</summary>
    public int Add_checkin_count { get; private set; }

    /// <summary>Whether the home screen has asked since the login.</summary>
    public bool IsFirstSendReq { get; set; }

    /// <summary>What the server doesn't tell stays as it is.</summary>
    protected override void Read(JsonData jo)
    {
        CurrentGroup_Index = JsonUtil.GetInt32(jo, "group_id", CurrentGroup_Index);
        HaveSigned_Number = JsonUtil.GetInt32(jo, "checkin_count", HaveSigned_Number);
        Today_Ischeckin = JsonUtil.GetInt32(jo, "today_ischeckin", Today_Ischeckin);
        Add_checkin_count = JsonUtil.GetInt32(jo, "add_checkin_count", Add_checkin_count);
    }
}

using Saltmere.Core.Data;
using Saltmere.Core.Json;
using Saltmere.Core.Time;
using Saltmere.Engine;

namespace Saltmere.Game.Island;

/// <summary>The bubble over a cargo ship: a tap brings home what all islands of a kind have made.</summary>
public sealed class ResIslandGain : Component
{
    /// <summary>The kind of resource that she carries.</summary>
    public int iRES_TYPE;

    /// <summary>When the islands were emptied last, in server seconds.</summary>
    public int Emptied;

    private BuildGain? bubble;

    /// <summary>The mine at home that yields and stores the same; 0 for what no mine does.</summary>
    public static int GetBuildType(int iResType) => MinedResource.OfReward(iResType)?.Building ?? 0;

    public void Show() => bubble?.Show();

    public void Hide() => bubble?.Hide();

    /// <summary>Collects, as a tap does.</summary>
    public void OnButtonBuildGain() => bubble?.OnButtonBuildGain();

    protected override void OnStarted()
    {
        bubble = Object.Add<BuildGain>();
        bubble.BuildType = GetBuildType(iRES_TYPE);
        bubble.BuildGainTime = Emptied;
        bubble.OnBuildGain = Receive;
        bubble.OnTapped = OnButtonBuildGain;
    }

    private void Receive(Label? amount) =>
        new ResIslandRequest
        {
            Owner = this,
            OnSuccess = reply =>
            {
                amount?.Text = $"+{JsonUtil.GetInt32(reply.JsonObject, "res_num", 0)}";
                bubble!.BuildGainTime = TimeSync.Instance.GetServerTime();
            },
            OnError = _ => bubble!.Show(),
            OnFail = () => bubble!.Show(),
        }.ReceiveRes(iRES_TYPE);
}

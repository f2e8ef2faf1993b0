using System.Numerics;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Json;
using Saltmere.Core.Text;
using Saltmere.Game.Effects;
using Saltmere.Game.Ships;

namespace Saltmere.Game.Crew;

/// <summary>Appoints captains to ships.</summary>
public sealed class CaptainProcess : ShipDispositionProcessBase
{
    public override void EquipmendRequest(int shipId, int id)
    {
        var request = new ShipSetRequest();
        request.SetCaptain(shipId, id);
        request.OnSuccess = _ =>
        {
            OnEquipSuccess?.Invoke();
            ShowTip(Tell(Language.TIP_EQUIP, id));
            Greet(DataPool.Instance.captainDataMgr.GetCaptainType(id));
        };
    }

    public override void UnloadRequest(int shipId, int id)
    {
        var request = new ShipSetRequest();
        request.SetCaptain(shipId, 0);
        request.OnSuccess = _ => ShowTip(Tell(Language.TIP_UNINSTALL, id));
    }

    public override void SetSailorRequest(int shipID, int id, int index, bool isUnload) { }

    /// <summary>Has a type of captain say something.</summary>
    internal static void Greet(int type, int occasion = CaptionVoiceType.choiceSpeech)
    {
        if (SoundManager.GetCaptionVoiceWithweight(type, occasion) is { } voice)
            SoundManager.PlaySoundEffect(
                SoundManager.Instance.Object,
                Vector3.Zero,
                voice,
                1,
                1,
                false
            );
    }

    internal static string Tell(int text, int id)
    {
        var type = DataPool.Instance.captainDataMgr.GetCaptainType(id);
        var row = ConfigCaptainService.Instance.GetCaptainInfo(type);
        return FittingThing.Tell(text, row?.CaptainName ?? "", row?.Quality ?? 0);
    }
}

/// <summary>Puts sailors aboard, one for each group.</summary>
public sealed class SailorProcess : ShipDispositionProcessBase
{
    public override void EquipmendRequest(int shipId, int id) { }

    public override void UnloadRequest(int shipId, int id) { }

    public override void SetSailorRequest(int shipID, int id, int index, bool isUnload)
    {
        var request = new ShipSetRequest();
        if (isUnload)
            request.RemoveSailor(shipID, id, index);
        else
            request.SetSailor(shipID, GetSailorList(id, index));
        request.OnSuccess = _ =>
        {
            if (!isUnload)
                OnEquipSuccess?.Invoke();
            ShowTip(Tell(isUnload ? Language.TIP_UNINSTALL : Language.TIP_EQUIP, id));
        };
    }

    /// <summary>The other places stay as they are.</summary>
    public JsonData GetSailorList(int id, int index) =>
        JsonData.NewArray(
            Enumerable
                .Range(0, ShipItemData.SailorKindNum)
                .Select(place => (JsonData)(place == index ? id : 0))
        );

    internal static string Tell(int text, int id)
    {
        var type = DataPool.Instance.sailorDataMgr.GetSailorType(id);
        var row = ConfigSailorService.Instance.GetSailorInfo(type);
        return FittingThing.Tell(text, row?.SailorName ?? "", row?.Quality ?? 0);
    }
}

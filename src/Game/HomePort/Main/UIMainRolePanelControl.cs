using Saltmere.Core.Data;
using Saltmere.Core.Data.Services;
using Saltmere.Core.Events;
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Util;
using Saltmere.Engine;
using Saltmere.Game.Resources;
using Saltmere.Game.UI;

namespace Saltmere.Game.HomePort;

/// <summary>Who the player is: portrait, name, level with its experience, and prize points.</summary>
public sealed class UIMainRolePanelControl : Component
{
    public Label? lvValue;
    public Label? nameValue;
    public Label? prizeValue;
    public Image? expFiled;
    public Image? headIcon;

    public void InitInfoUpdate()
    {
        var role = DataPool.Instance.roleDataMgr;
        lvValue!.SetValue((int)role.Lv);
        nameValue!.SetValue(role.Name);
        prizeValue!.SetValue(role.Prize);
        if (ConfigRoleLevelService.Instance.GetRoleLevelInfo((int)role.Lv) is { } level)
            expFiled!.Amount = (float)role.Exp / level.Exp;
        if (ConfigManager.GetInstance().PlayerHeadIcon().GetItem(role.HeadId) is { } head)
            headIcon.SetSprite(AssetFamilyName.ATLAS_PLAYERHEAD, head.Icon);
    }

    public void OnRole()
    {
        InitInfoUpdate();
        ReloRoleLv();
    }

    public void ReloRoleLv() => DebugHelp.LogDebug("ReloRoleLv");

    protected override void OnStarted()
    {
        OnRole();
        PushEventNotifyCenter.Instance.AddNotification(ProtocolFeature.OnRole, this);
    }
}

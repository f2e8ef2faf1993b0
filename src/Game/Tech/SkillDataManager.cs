using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Tech;

/// <summary>The tactics that the player has learned.</summary>
public sealed class SkillDataManager()
    : DataManager(ProtocolFeature.OnSkill, scripts => scripts.CB_OnSkillChange);

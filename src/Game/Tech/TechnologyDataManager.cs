using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Tech;

/// <summary>Technologies, and the one under research.</summary>
public sealed class TechnologyDataManager()
    : DataManager(ProtocolFeature.OnTechnologyChange, scripts => scripts.CB_OnTechnologyChange);

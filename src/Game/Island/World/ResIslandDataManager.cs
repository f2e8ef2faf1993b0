using Saltmere.Core.Net.Protocol;

namespace Saltmere.Game.Island;

/// <summary>The resource islands around the home port.</summary>
public sealed class ResIslandDataManager()
    : DataManager(ProtocolFeature.OnResIsland, scripts => scripts.CB_OnResIslandChange);

using Saltmere.Core.Json;
using Saltmere.Core.Net.Protocol;

namespace Saltmere.Core.Fights;

/// <summary>A numbered message of a fight, from the server or whoever stands in for it.</summary>
public sealed record FightMessage(enumLuaOpCodeGame Opcode, JsonData Body);

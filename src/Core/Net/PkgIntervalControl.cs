/*
 * Decides by the time since earlier packets whether an opcode may be sent now. CheckSendPkgCD
 * looks at the exemptions first, then at the gap shared between packets, then at the opcode's own
 * gap, and notes the time when both gaps are kept. A logout clears the times but not the
 * exemptions and cool-downs.
 */
using Saltmere.Core.Logging;
using Saltmere.Core.Net.Protocol;
using Saltmere.Core.Settings;
using Saltmere.Engine;

namespace Saltmere.Core.Net;

/// <summary>Refuses packets that follow the last one too soon; the sender isn't told.</summary>
public sealed class PkgIntervalControl
{
    private readonly HashSet<int> m_setNoCDPkg = [];
    /// <summary>
    /// Filled with Add, so a second cool-down for the same opcode throws.
    /// </summary>
    private readonly Dictionary<int, float> m_dictPkgId2CD = [];
    private readonly Dictionary<int, double> m_dictPkgId2LastSendTime = [];
    private double s_tSendPkg;

    public static PkgIntervalControl Instance { get; } = new();

    /// <summary>Opcodes that are never held back.</summary>
    public void AddNoCDPkg(int opCode) => m_setNoCDPkg.Add(opCode);

    /// <summary>Gives an opcode a cool-down of its own, compared with seconds.</summary>
    public void SetPkgCD(int opCode, int cd_ms) => m_dictPkgId2CD.Add(opCode, cd_ms);

    public void OnPlayerLogout()
    {
        s_tSendPkg = 0;
        m_dictPkgId2LastSendTime.Clear();
    }

    public bool CheckSendPkgCD(int opCode)
    {
        // Exempt packets leave the times untouched and so don't delay those after them.
        if (m_setNoCDPkg.Contains(opCode))
            return true;
        var now = Clock.RealNow;
        var common = GameSettingCommon.Instance.fCD_BETWEEN_PKGS;
        if (s_tSendPkg != 0 && now - s_tSendPkg < common)
            return Refuse("pkg skipped.reject by common cd:{0} opCode:{1}({2})", common, opCode);
        var own = m_dictPkgId2CD.GetValueOrDefault(
            opCode,
            GameSettingCommon.Instance.fCD_FOR_ONE_PKG_DEFAULT
        );
        if (m_dictPkgId2LastSendTime.TryGetValue(opCode, out var last) && now - last < own)
            return Refuse("pkg skipped.reject by pkg cd:{0} opCode:{1}({2})", own, opCode);
        // Refusals don't restart the wait: with a gap of 2, a send at 10 and a refusal at 11, the
        // next passes at 12.
        m_dictPkgId2LastSendTime[opCode] = s_tSendPkg = now;
        return true;
    }

    private static bool Refuse(string format, float cd, int opCode)
    {
        DebugHelp.LogError(format, cd, opCode, code_str.Instance.luaOpcode2str(opCode));
        return false;
    }
}

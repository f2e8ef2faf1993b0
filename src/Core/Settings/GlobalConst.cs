/*
 * Supplies frame rates and view measures, read from the shared settings table on first use and
 * handed out through read-only properties. A missing key keeps the number given here.
 */
using Saltmere.Core.Logging;

namespace Saltmere.Core.Settings;

/// <summary>Frame rates and measures of the game's world.</summary>
public sealed class GlobalConst : SettingObject<GlobalConst>
{
    /// <summary>
    /// Without the attribute the key would be the field's own name, with its m_ prefix.
    /// </summary>
    [Key("frame_rate_normal")]
    public int m_frame_rate_normal = 60;

    [Key("frame_rate_battle_scene")]
    public int m_frame_rate_battle_scene = 45;

    [Key("CELL_SIZE")]
    public int m_CELL_SIZE = 45;

    [Key("BACKGROUND_VIEW")]
    public int m_BACKGROUND_VIEW = 1000;

    [Key("FAR_VIEW")]
    public int m_FAR_VIEW = 200;

    public int frame_rate_normal => m_frame_rate_normal;

    public int frame_rate_battle_scene => m_frame_rate_battle_scene;

    /// <summary>World units of a grid cell's side.</summary>
    public int CELL_SIZE => m_CELL_SIZE;

    public int BACKGROUND_VIEW => m_BACKGROUND_VIEW;

    public int FAR_VIEW => m_FAR_VIEW;

    /// <summary>
    /// Only the two frame rates are checked; the other measures pass as read.
    /// </summary>
    protected override void OnRead()
    {
        DebugHelp.DebugAssertNoException(frame_rate_normal > 0, "frame_rate_normal>0");
        DebugHelp.DebugAssertNoException(frame_rate_battle_scene > 0, "frame_rate_battle_scene>0");
    }
}

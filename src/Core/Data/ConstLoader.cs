using Saltmere.Core.Settings;

namespace Saltmere.Core.Data;

/// <summary>Replaces the defaults of <see cref="Const"/> by the values that ship with the game's data.</summary>
public static class ConstLoader
{
    public static void ConstInit()
    {
        var values = new ProfileIni();
        values.LoadProfileIniFromEncryptedFile("data_other/config_const/const.ini");
        Const.Read(values);
    }
}

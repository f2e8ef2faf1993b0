using System.Reflection;
using Saltmere.Engine;

namespace Saltmere.Core.Settings;

public abstract class GameSettingBase
{
    /// <summary>Drops the class's object, so that the next use reads the settings again.</summary>
    public virtual void ForceReloadGameSettingIniAll() { }
}

/// <summary>Names the key of a field where it isn't the field's own name.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class KeyAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>
/// Settings that are read once, when they are first used. A field's first value is its default; its name, or the
/// one given by <see cref="KeyAttribute"/>, is the key.
/// </summary>
public abstract class SettingObject<T> : GameSettingBase
    where T : SettingObject<T>, new()
{
    private static T? s_Instance;

    /// <summary>The object. It stands before it reads: reading logs, and logging asks for settings.</summary>
    public static T Instance
    {
        get
        {
            if (s_Instance == null)
            {
                var made = s_Instance = new T();
                Log.Info("GameSettingBase()");
                made.ReadFields(made.GetProfile());
                made.OnRead();
                return made;
            }
            return s_Instance;
        }
    }

    public override void ForceReloadGameSettingIniAll() => s_Instance = null;

    protected virtual ProfileIni GetProfile() => GameSettingMgr.Instance.GetGameSettingIni();

    /// <summary>Works out what depends on several keys, and logs what is worth knowing.</summary>
    protected virtual void OnRead() { }

    private void ReadFields(ProfileIni profile)
    {
        const BindingFlags Own =
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        foreach (var field in typeof(T).GetFields(Own))
        {
            var key = field.GetCustomAttribute<KeyAttribute>()?.Name ?? field.Name;
            var held = field.GetValue(this);
            object? read = held switch
            {
                bool value => profile.GetProfileBool(key, value),
                int value => profile.GetProfileInt(key, value),
                float value => profile.GetProfileFloat(key, value),
                string value => profile.GetProfileString(key, value),
                Enum value => Enum.ToObject(
                    field.FieldType,
                    profile.GetProfileInt(key, Convert.ToInt32(value))
                ),
                _ => held,
            };
            field.SetValue(this, read);
        }
    }
}

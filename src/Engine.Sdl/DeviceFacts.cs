/*
 * Fills the engine's Device and Screen with what SDL and the OpenGL driver report. Provide does it
 * all and needs a window and a current GL context: it hands over delegates for the clipboard, for
 * opening addresses and for looking up properties, and stores plain values for the rest. Measure
 * can also be called alone to renew the pixel density; the list of resolutions then stays as it
 * was.
 */
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>Tells the engine what only the window's system knows of the machine.</summary>
internal static unsafe class DeviceFacts
{
    public static void Provide(SDL_Window* window, GL gl)
    {
        Device.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Device.WriteClipboard = text => SDL_SetClipboardText(text);
        Device.OpenAddress = address => SDL_OpenURL(address);
        Measure(window);
        (Device.SystemLanguage, Device.SystemCountry) = SpokenLanguage.Find();
        Screen.Resolutions = FindResolutions(window);
        var graphics = Describe(gl);
        // The graphics facts were read once above and live on in this delegate, so looking them up
        // needs no GL call. The battery's names miss the dictionary and are asked of SDL anew each
        // time; any other name gives null.
        Device.FindProperty = name => graphics.GetValueOrDefault(name) ?? DescribePower(name);
    }

    /// <summary>Reads how fine the display's pixels are; another display has others.</summary>
    public static void Measure(SDL_Window* window)
    {
        var scale = SDL_GetWindowDisplayScale(window);
        // SDL gives 0 when it can't tell the scale, which then counts as 1: a scale of 1.5 makes
        // 144, a failure 96.
        Device.Dpi = 96 * (scale > 0 ? scale : 1);
    }

    private static List<Resolution> FindResolutions(SDL_Window* window)
    {
        var found = new List<Resolution>();
        var count = 0;
        var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window), &count);
        for (var i = 0; i < count; i++)
            found.Add(new Resolution(modes[i]->w, modes[i]->h, modes[i]->refresh_rate));
        // SDL hands over the list as one block that the caller must free; the loop has copied the
        // values out by now.
        SDL_free(modes);
        return found;
    }

    private static Dictionary<string, object> Describe(GL gl) =>
        new()
        {
            ["graphicsDeviceName"] = gl.GetStringS(StringName.Renderer) ?? "",
            ["graphicsDeviceVendor"] = gl.GetStringS(StringName.Vendor) ?? "",
            ["graphicsDeviceVersion"] = gl.GetStringS(StringName.Version) ?? "",
            ["graphicsDeviceType"] = "OpenGLCore",
            ["graphicsShaderLevel"] = 40,
            ["graphicsMultiThreaded"] = false,
            ["supportedRenderTargetCount"] = gl.GetInteger(GetPName.MaxDrawBuffers),
            ["npotSupport"] = "Full",
            ["supports3DTextures"] = true,
            ["supportsComputeShaders"] = false,
            ["supportsImageEffects"] = true,
            ["supportsInstancing"] = true,
            ["supportsShadows"] = false,
            ["maxTextureSize"] = gl.GetInteger(GetPName.MaxTextureSize),
            ["maxCubemapSize"] = gl.GetInteger(GetPName.MaxCubeMapTextureSize),
        };

    private static object? DescribePower(string name)
    {
        if (name is not ("batteryLevel" or "batteryStatus"))
            return null;
        var percent = 0;
        var state = SDL_GetPowerInfo(null, &percent);
        // SDL reports a negative percentage when it knows none, which becomes -1; otherwise 85
        // becomes 0.85.
        if (name == "batteryLevel")
            return percent < 0 ? -1f : percent / 100f;
        return state switch
        {
            SDL_PowerState.SDL_POWERSTATE_ON_BATTERY => "Discharging",
            SDL_PowerState.SDL_POWERSTATE_CHARGING => "Charging",
            SDL_PowerState.SDL_POWERSTATE_CHARGED => "Full",
            SDL_PowerState.SDL_POWERSTATE_NO_BATTERY => "NotCharging",
            _ => "Unknown",
        };
    }
}

using System.Numerics;
using Saltmere.Engine.Sdl.Drawing;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Saltmere.Engine.Sdl;

/// <summary>The game's window: shows frames, hands on what the player does, and keeps the pace.</summary>
public sealed unsafe class Window : IDisposable
{
    private const string Libraries = "sudo apt install libegl1 libgl1 libgl1-mesa-dri";

    private readonly World world;
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly FrameDrawer drawer;
    private readonly SoundOutput sound;
    private readonly FrameData frame = new();
    private readonly WindowEvents events;
    private ulong nextFrame;

    /// <param name="samples">Samples a pixel, to smooth edges; null takes 4 where there is a graphics card.</param>
    /// <param name="hidden">Draws without a display, for pictures and tests.</param>
    /// <exception cref="WindowException">There is no display, or a system library is missing.</exception>
    public Window(
        World world,
        string title,
        int width,
        int height,
        int? samples = null,
        bool hidden = false
    )
    {
        this.world = world;
        if (hidden)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        Try(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), "There is no display to open a window on");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 1);
        const SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_OPENGL
            | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        window = SDL_CreateWindow(title, width, height, flags);
        Try(window != null, $"The window can't be opened. Are these installed? {Libraries}");
        context = SDL_GL_CreateContext(window);
        Try(context != null, $"OpenGL 3.3 isn't available. Are these installed? {Libraries}");
        SDL_GL_SetSwapInterval(0);
        var gl = GL.GetApi(name => (nint)SDL_GL_GetProcAddress(name));
        Graphics = gl.GetStringS(StringName.Renderer) ?? "";
        var isSoftware = Graphics.Contains("llvmpipe") || Graphics.Contains("softpipe");
        drawer = new FrameDrawer(gl, samples ?? (isSoftware ? 0 : 4));
        events = new WindowEvents(world, window);
        world.Drawing.Resize(PixelSize);
        sound = new SoundOutput(world.Sounds);
        SetUpDevice();
    }

    /// <summary>The name of what draws.</summary>
    public string Graphics { get; }

    public Vector2 PixelSize
    {
        get
        {
            int width,
                height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new Vector2(Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>Runs one frame: events, the world's step, drawing, and a pause to the next one's time.</summary>
    public void RunFrame()
    {
        events.Take();
        world.Drawing.Resize(PixelSize);
        world.Step();
        world.Drawing.Draw(frame);
        drawer.Draw(frame);
        SDL_GL_SwapWindow(window);
        world.EndFrame();
        Pace();
    }

    /// <summary>What the window shows, as rows of four bytes a pixel.</summary>
    public (int Width, int Height, byte[] Pixels) Shoot() =>
        ((int)frame.ScreenSize.X, (int)frame.ScreenSize.Y, drawer.Read());

    public void Dispose()
    {
        sound.Dispose();
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    private static void Try(bool worked, string otherwise)
    {
        if (!worked)
            throw new WindowException($"{otherwise} ({SDL_GetError()})");
    }

    private void Pace()
    {
        if (Clock.TargetFrameRate <= 0)
            return;
        var span = 1_000_000_000UL / (ulong)Clock.TargetFrameRate;
        var now = SDL_GetTicksNS();
        nextFrame += span;
        if (nextFrame > now)
            SDL_DelayPrecise(nextFrame - now);
        else if (now - nextFrame > span)
            nextFrame = now;
    }

    private void SetUpDevice()
    {
        Device.SystemLanguage = SpokenLanguage.Find();
        Device.ReadClipboard = () => SDL_GetClipboardText() ?? "";
        Device.WriteClipboard = text => SDL_SetClipboardText(text);
        Device.OpenAddress = address => SDL_OpenURL(address);
        var scale = SDL_GetWindowDisplayScale(window);
        Device.Dpi = 96 * (scale > 0 ? scale : 1);
        var others = Device.FindProperty;
        Device.FindProperty = property =>
            property == "graphicsDeviceName" ? Graphics : others(property);
    }
}

/// <summary>The window can't be opened; the message tells the player why and what helps.</summary>
public sealed class WindowException(string message) : Exception(message);
